using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Daily;

/// <summary>
/// Presses everything at random in a game with many rewards to claim, while the clock jumps back and forth.
/// </summary>
public class RestlessDaysTests
{
    const int Coins = 1500;
    const int PressesAVisit = 50;

    static readonly Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter, Key.Enter, Key.PadDown];
    static readonly string[] screens = ["home_quests", "home_achievements", "home_shop", "home_team"];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_way_home_stays_open_and_the_disk_agrees_with_the_screen(int seed)
    {
        using var game = new GameDriver(seed: seed);
        SavedGames.FinishCareer();
        SavedGames.PlayChallenges(roundsWon: 5, BaseChallengeDefinition.Rank2BaseReward);
        SavedGames.CompleteQuests(count: 3, trackSteps: seed % 4);
        SavedGames.CountAchievements(AchievementCategoryType.Season, steps: 100);
        Currency.Instance.UpdateByValue(Coins);
        var random = new Random(seed);

        game.OpenChallenges();
        PressAnything(game, random);
        foreach (string screen in screens)
        {
            game.Press(screen);
            PressAnything(game, random);
        }

        int coins = Currency.Instance.Coins;
        game.Restart();
        Assert.Equal(coins, Currency.Instance.Coins);
        Assert.True(coins >= 0);
    }

    static void PressAnything(GameDriver game, Random random)
    {
        var context = game.Menu.CurrentContext;
        Pressable[] waysOut = [Sight.Button("home")!, Sight.Button("back")!];
        for (int i = 0; i < PressesAVisit && MainMenu.Instance is { } menu; i++)
        {
            if (menu.CurrentContext != context && menu.CurrentContext != MenuContext.Shop)
            {
                break;
            }
            var buttons = Stage.Main.Canvases.SelectMany(ButtonsIn).Except(waysOut).ToList();
            int deed = random.Next(20);
            if (deed == 0)
            {
                game.Now += TimeSpan.FromHours(random.Next(-30, 50));
            }
            else if (menu.CurrentContext != context)
            {
                game.Player.Strike(Key.Escape);
            }
            else if (deed < 6 || buttons.Count == 0)
            {
                game.Player.Strike(keys[random.Next(keys.Length)]);
            }
            else
            {
                game.Player.Tap(Sight.MiddleOf(buttons[random.Next(buttons.Count)]));
            }
            game.Frames(random.Next(1, 25));
        }
        GoHome(game);
    }

    static void GoHome(GameDriver game)
    {
        game.Seconds(2);
        if (MainMenu.Instance == null)
        {
            game.Restart();
        }
        for (int i = 0; i < 20 && Sight.Button("home_quests") == null; i++)
        {
            game.Player.Strike(Key.Escape);
            game.Seconds(1.5f);
        }
        Assert.True(Sight.Button("home_quests") != null, Sight.Description);
    }

    static IEnumerable<Pressable> ButtonsIn(Element element) =>
        element switch
        {
            { Visible: false } => [],
            Pressable button when Sight.PointOn(button) != null => element
                .Children.SelectMany(ButtonsIn)
                .Append(button),
            _ => element.Children.SelectMany(ButtonsIn),
        };
}
