using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Competitions;

public sealed class CompetitionRandomPressTests : IDisposable
{
    const int PressCount = 400;
    const int FullEnergy = 20;

    static readonly Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter, Key.Enter, Key.Escape];

    readonly GameDriver game = new();
    int startedGames;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameModeType.Career_Basics)]
    [InlineData(GameModeType.Season)]
    [InlineData(GameModeType.Tournament)]
    [InlineData(GameModeType.Copa)]
    [InlineData(GameModeType.Euro)]
    [InlineData(GameModeType.LOC)]
    public void Random_presses_never_show_two_screens_at_once_and_every_paid_game_starts(GameModeType mode)
    {
        SaveAllModesInProgress();
        Scenes.Define(Core.SceneMain, "Match given up", CountGameAndReturnToMenu);
        Scenes.Define(Core.ScenePratcise, "Level given up", CountGameAndReturnToMenu);
        game.OpenMenu();
        var random = new Random((int)mode);

        for (int press = 0; press < PressCount; press++)
        {
            if (game.Menu is { CurrentContext: MenuContext.None, BlockButtons: false, ConfirmWindow.IsUp: false })
            {
                game.Menu.GameModeClicked(game.Menu.IndexOfMode(mode), audio: false);
            }
            game.Menu.Wallet.RefillEnergy(FullEnergy - game.Menu.Wallet.GetCurrentEnergy());
            int begunBefore = startedGames;

            PressAtRandom(random);
            if (Energy.Instance.EnergyCount < FullEnergy)
            {
                int left = Energy.Instance.EnergyCount;
                for (int frame = 0; startedGames == begunBefore; frame++)
                {
                    Assert.True(frame < 200, "The game was paid for, but did not start. " + VisibleScreen.Description);
                    PressAtRandom(random);
                }
                Assert.InRange(Energy.Instance.EnergyCount, left, FullEnergy);
            }
            game.WaitUntil(() => MainMenu.Instance is { loadingAnim.IsShown: false });

            if (game.Menu is { BlockButtons: false, CurrentContext: not MenuContext.Trophies })
            {
                Assert.True(
                    FindVisibleScreens() is [_],
                    $"After press {press}: {string.Join(", ", FindVisibleScreens())}. {VisibleScreen.Description}"
                );
            }
        }

        for (int press = 0; press < 20 && !VisibleScreen.Shows("quit_title"); press++)
        {
            game.RunSeconds(1.5f);
            game.PressKey(Key.Escape);
            game.WaitForAnimations();
        }
        Assert.True(VisibleScreen.Shows("quit_title"), VisibleScreen.Description);
    }

    static void SaveAllModesInProgress()
    {
        int[] stars = [3, 3, 3, 3, 3, 3, 3, 2];
        SavedGames.WriteFinishedCareer();
        SavedCompetitions.WriteSeason(club: 17, matchesPlayed: 3);
        SavedCompetitions.WriteTournament(nation: 1, legsWon: 1);
        SavedCompetitions.WriteCup(GameModeType.Copa, team: 1, stars, matchesWon: 8);
        SavedCompetitions.WriteCup(
            GameModeType.Euro,
            SavedCompetitions.FindTeamWithLongestName(GameModeType.Euro),
            stars,
            matchesWon: 1
        );
        SavedCompetitions.WriteCup(
            GameModeType.LOC,
            SavedCompetitions.FindTeamWithLongestName(GameModeType.LOC),
            stars,
            matchesWon: 1
        );
    }

    void PressAtRandom(Random random)
    {
        Pressable[] buttons =
        [
            .. ScreenSnapshot
                .Take()
                .Elements.OfType<Pressable>()
                .Where(one => VisibleScreen.FindClickablePixel(one) != null),
        ];
        if (VisibleScreen.Shows("quit_title"))
        {
            game.Controls.PressAndRelease(Key.Escape);
        }
        else if (buttons.Length == 0 || random.Next(2) == 0)
        {
            game.Controls.PressAndRelease(keys[random.Next(keys.Length)]);
        }
        else
        {
            game.Controls.Tap(VisibleScreen.FindClickablePixel(buttons[random.Next(buttons.Length)])!.Value);
        }
        game.RunFrames(random.Next(2, 20));
    }

    string[] FindVisibleScreens()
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

    void CountGameAndReturnToMenu(Scene scene)
    {
        startedGames++;
        new SceneObject("Way back").Add<BackToMenu>();
    }
}
