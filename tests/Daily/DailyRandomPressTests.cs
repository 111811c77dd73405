using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Daily;

/// <summary>
/// Presses everything at random in a game with many rewards to claim, while the clock jumps back and forth.
/// </summary>
public class DailyRandomPressTests
{
    const int Coins = 1500;
    const int PressesPerScreen = 50;

    static readonly Key[] keys = [Key.Up, Key.Down, Key.Left, Key.Right, Key.Enter, Key.Enter, Key.PadSouth];
    static readonly string[] screens = ["home_quests", "home_achievements", "home_shop", "home_team"];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void After_random_presses_the_player_can_go_home_and_the_coins_shown_are_saved(int seed)
    {
        using var game = new GameDriver(seed: seed);
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteChallenges(roundsWon: 5, BaseChallengeDefinition.Rank2BaseReward);
        SavedGames.WriteCompletedQuests(count: 3, claimedTrackSteps: seed % 4);
        SavedGames.WriteAchievementCounts(AchievementCategoryType.Season, count: 100);
        Currency.Instance.UpdateByValue(Coins);
        var random = new Random(seed);

        game.OpenDailyChallenges();
        PressAtRandom(game, random);
        foreach (string screen in screens)
        {
            game.Press(screen);
            PressAtRandom(game, random);
        }

        int coins = Currency.Instance.Coins;
        game.Restart();
        Assert.Equal(coins, Currency.Instance.Coins);
        Assert.True(coins >= 0);
    }

    static void PressAtRandom(GameDriver game, Random random)
    {
        var context = game.Menu.CurrentContext;
        Pressable[] exitButtons = [VisibleScreen.FindButton("home")!, VisibleScreen.FindButton("back")!];
        for (int i = 0; i < PressesPerScreen && MainMenu.Instance is { } menu; i++)
        {
            if (menu.CurrentContext != context && menu.CurrentContext != MenuContext.Shop)
            {
                break;
            }
            var buttons = Stage.Main.Canvases.SelectMany(ButtonsIn).Except(exitButtons).ToList();
            int randomAction = random.Next(20);
            if (randomAction == 0)
            {
                game.Now += TimeSpan.FromHours(random.Next(-30, 50));
            }
            else if (menu.CurrentContext != context)
            {
                game.Controls.PressAndRelease(Key.Escape);
            }
            else if (randomAction < 6 || buttons.Count == 0)
            {
                game.Controls.PressAndRelease(keys[random.Next(keys.Length)]);
            }
            else
            {
                game.Controls.Tap(VisibleScreen.CentrePixelOf(buttons[random.Next(buttons.Count)]));
            }
            game.RunFrames(random.Next(1, 25));
        }
        ReturnToHomeScreen(game);
    }

    static void ReturnToHomeScreen(GameDriver game)
    {
        game.RunSeconds(2);
        if (MainMenu.Instance == null)
        {
            game.Restart();
        }
        for (int i = 0; i < 20 && VisibleScreen.FindButton("home_quests") == null; i++)
        {
            game.Controls.PressAndRelease(Key.Escape);
            game.RunSeconds(1.5f);
        }
        Assert.True(VisibleScreen.FindButton("home_quests") != null, VisibleScreen.Description);
    }

    static IEnumerable<Pressable> ButtonsIn(Element element) =>
        element switch
        {
            { Visible: false } => [],
            Pressable button when VisibleScreen.FindClickablePixel(button) != null => element
                .Children.SelectMany(ButtonsIn)
                .Append(button),
            _ => element.Children.SelectMany(ButtonsIn),
        };
}
