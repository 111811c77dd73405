using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Competitions;

/// <summary>Presses buttons and keys on the screens of a mode at random, without waiting.</summary>
public sealed class RestlessCompetitorTests : IDisposable
{
    const int Presses = 400;
    const int FullEnergy = 20;

    static readonly Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter, Key.Enter, Key.Escape];

    readonly GameDriver game = new();
    int gamesBegun;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameModeType.Career_Basics)]
    [InlineData(GameModeType.Season)]
    [InlineData(GameModeType.Tournament)]
    [InlineData(GameModeType.Copa)]
    [InlineData(GameModeType.Euro)]
    [InlineData(GameModeType.LOC)]
    public void One_screen_shows_at_a_time_and_what_is_paid_for_is_played(GameModeType mode)
    {
        SaveEverythingHalfway();
        Scenes.Define(Core.SceneMain, "Match given up", LeaveAtOnce);
        Scenes.Define(Core.ScenePratcise, "Level given up", LeaveAtOnce);
        game.OpenMenu();
        var chance = new Random((int)mode);

        for (int press = 0; press < Presses; press++)
        {
            if (game.Menu is { CurrentContext: MenuContext.None, BlockButtons: false, ConfirmWindow.IsUp: false })
            {
                game.Menu.GameModeClicked(game.Menu.PositionOf(mode), audio: false);
            }
            game.Menu.Wallet.RefillEnergy(FullEnergy - game.Menu.Wallet.GetCurrentEnergy());
            int begunBefore = gamesBegun;

            PressAnything(chance);
            if (Energy.Instance.EnergyCount < FullEnergy)
            {
                int left = Energy.Instance.EnergyCount;
                for (int frame = 0; gamesBegun == begunBefore; frame++)
                {
                    Assert.True(frame < 200, "The game was paid for, but did not start. " + Sight.Description);
                    PressAnything(chance);
                }
                Assert.InRange(Energy.Instance.EnergyCount, left, FullEnergy);
            }
            game.Await(() => MainMenu.Instance is { loadingAnim.IsShown: false });

            if (game.Menu is { BlockButtons: false, CurrentContext: not MenuContext.Trophies })
            {
                Assert.True(
                    ShownScreens() is [_],
                    $"After press {press}: {string.Join(", ", ShownScreens())}. {Sight.Description}"
                );
            }
        }

        for (int press = 0; press < 20 && !Sight.Shows("quit_title"); press++)
        {
            game.Seconds(1.5f);
            game.Strike(Key.Escape);
            game.Settle();
        }
        Assert.True(Sight.Shows("quit_title"), Sight.Description);
    }

    static void SaveEverythingHalfway()
    {
        int[] stars = [3, 3, 3, 3, 3, 3, 3, 2];
        SavedGames.FinishCareer();
        SavedCompetitions.Season(club: 17, played: 3);
        SavedCompetitions.Tournament(nation: 1, legsWon: 1);
        SavedCompetitions.Cup(GameModeType.Copa, team: 1, stars, matchesWon: 8);
        SavedCompetitions.Cup(
            GameModeType.Euro,
            SavedCompetitions.LongestNamedTeam(GameModeType.Euro),
            stars,
            matchesWon: 1
        );
        SavedCompetitions.Cup(
            GameModeType.LOC,
            SavedCompetitions.LongestNamedTeam(GameModeType.LOC),
            stars,
            matchesWon: 1
        );
    }

    void PressAnything(Random chance)
    {
        Pressable[] buttons = [.. Survey.Take().Elements.OfType<Pressable>().Where(one => Sight.PointOn(one) != null)];
        if (Sight.Shows("quit_title"))
        {
            game.Player.Strike(Key.Escape);
        }
        else if (buttons.Length == 0 || chance.Next(2) == 0)
        {
            game.Player.Strike(keys[chance.Next(keys.Length)]);
        }
        else
        {
            game.Player.Tap(Sight.PointOn(buttons[chance.Next(buttons.Length)])!.Value);
        }
        game.Frames(chance.Next(2, 20));
    }

    string[] ShownScreens()
    {
        var menu = game.Menu;
        MenuWindow?[] screens =
        [
            menu.mainButtonsWindow,
            menu.gamemodesWindow,
            menu.selectTeamWindow,
            menu.shopWindow,
            menu.settingsWindow,
            menu.helpWindow,
            menu.achievementsWindow,
            menu.dailyQuestsWindow,
            menu.teamCustomizationWindow,
            .. menu.gameModes.Select(wrapper => wrapper.Mode),
        ];
        return
        [
            .. screens.OfType<MenuWindow>().Where(screen => !screen.IsHidden).Select(screen => screen.GetType().Name),
        ];
    }

    void LeaveAtOnce(Scene scene)
    {
        gamesBegun++;
        new SceneObject("Way back").Add<BackToMenu>();
    }
}
