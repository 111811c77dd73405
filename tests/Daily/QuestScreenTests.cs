using Strikora.Menu;

namespace Strikora.Tests.Daily;

public class QuestScreenTests
{
    const string Claim = "mainmenu_reward_claim";

    [Theory]
    [InlineData(InputDevice.Mouse)]
    [InlineData(InputDevice.Keys)]
    [InlineData(InputDevice.Gamepad)]
    public void A_claimed_quest_pays_once_and_can_earn_a_kit_on_the_reward_track(InputDevice device)
    {
        using var game = new GameDriver(device);
        OpenQuests(game, rewardTrackSteps: 2);
        game.Press(Claim);
        game.Press("label_continue");
        game.WaitForMenu();
        Assert.Null(VisibleScreen.FindButton(Claim));

        game.GoBack();
        Assert.Equal(MenuContext.None, game.Menu.CurrentContext);
        game.Restart();
        Assert.Equal(75, Currency.Instance.Coins);
        Assert.Equal(1, CosmeticsProgress.Instance.GetCountByType(CosmeticProductType.ExclusiveKit));
    }

    [Fact]
    public void If_the_game_is_killed_right_after_a_claim_the_completed_step_is_paid_later()
    {
        using var game = new GameDriver();
        OpenQuests(game, rewardTrackSteps: 3);
        game.Press(Claim);
        game.Restart();
        Assert.Equal(75, Currency.Instance.Coins);

        JoinedSaves.AssertWrittenTogether(() =>
        {
            game.Press("home_quests");
            game.WaitForMenu();
        });
        Assert.Equal(75 + 150, Currency.Instance.Coins);
        Assert.Null(VisibleScreen.FindButton(Claim));
    }

    [Fact]
    public void Quests_still_pay_only_once_when_the_whole_reward_track_is_claimed()
    {
        using var game = new GameDriver();
        OpenQuests(game, rewardTrackSteps: 1000);
        game.Press(Claim);
        game.Restart();
        Assert.Equal(75, Currency.Instance.Coins);
        game.Press("home_quests");
        Assert.Null(VisibleScreen.FindButton(Claim));
        Assert.True(World.FindAll<DailyQuest>().First().doneCanvasGroup.Shown);
    }

    [Fact]
    public void Quests_are_replaced_at_midnight_and_setting_the_clock_back_does_not_change_that()
    {
        using var game = new GameDriver();
        OpenQuests(game, rewardTrackSteps: 0, completedQuests: 0);
        var save = game.Menu.AchievementTracker.GetDailyQuestsProgress().Save!;
        int[] Today() => [.. save.GetPreviousIds()];
        int[] first = Today();

        game.Now -= TimeSpan.FromDays(10);
        game.RunSeconds(1);
        Assert.Equal(first, Today());

        game.Now += TimeSpan.FromDays(1) - Clock.Now.TimeOfDay - TimeSpan.FromSeconds(3);
        game.RunSeconds(1);
        Assert.Equal(first, Today());
        game.RunSeconds(4);
        Assert.Empty(Today().Intersect(first));
        Assert.True(VisibleScreen.Shows($"quest_{Today()[0]}_title"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_quests_of_a_new_day_are_saved_before_their_screen_is_opened(bool menuIsOpen)
    {
        using var game = new GameDriver();
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteCompletedQuests(count: 0);
        int[] yesterday = SavedQuestIds();
        if (menuIsOpen)
        {
            game.OpenMenu();
        }

        game.Now += TimeSpan.FromDays(1);
        if (!menuIsOpen)
        {
            game.OpenMenu();
        }
        game.RunSeconds(1);

        // Matches and levels read the quests from the file, so it must hold the new ones.
        Assert.Empty(SavedQuestIds().Intersect(yesterday));

        static int[] SavedQuestIds()
        {
            var quests = new DailyQuestsProgress();
            Assert.True(quests.LoadProgress(force: true));
            return [.. quests.Save!.GetPreviousIds()];
        }
    }

    /// <summary>Midnight may pass while a screen is open, or during the match that completes a quest.</summary>
    [Theory]
    [InlineData("home_shop")]
    [InlineData("home_quests")]
    [InlineData(null)]
    public void Quests_completed_before_midnight_can_be_claimed_afterwards(string? screen)
    {
        using var game = new GameDriver();
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteCompletedQuests(count: 3);
        if (screen != null)
        {
            game.OpenMenu();
            game.Press(screen);
        }
        for (int day = 0; day < 2; day++)
        {
            game.Now += TimeSpan.FromDays(1);
            game.RunSeconds(1);
        }
        game.Restart();
        Assert.True(World.Find<MainMenuButtonsWindow>()!.questsMarkObj.Shown);

        game.Press("home_quests");
        for (int claim = 0; claim < 3; claim++)
        {
            game.Press(Claim);
            game.WaitForMenu();
        }
        game.RunSeconds(3);
        Assert.Equal(3, World.FindAll<DailyQuest>().Count(card => card.ProgressItem is { CurrentProgress: 0 }));
        game.Restart();
        Assert.True(Currency.Instance.Coins >= 75 + 150 + 300);
    }

    [Theory]
    [InlineData(0, "0km / 5km")]
    [InlineData(2349, "2.3km / 5km")]
    [InlineData(5120, "5km / 5km")]
    public void A_distance_shows_in_tenths_of_a_kilometre(float metres, string text)
    {
        var quest = new DailyQuestProgressItem(Core.QuestDistance, 5000, 0, 0, 0);
        quest.AddProgress(metres);
        Assert.Equal(text, QuestTexts.Progress(quest));
    }

    [Theory]
    [InlineData(Core.QuestQuickMatchGame, 2, 1, "RAIN", "RIO")]
    [InlineData(Core.QuestQuickMatchGame, 3, 2, "SNOW", "LONDON")]
    [InlineData(Core.QuestSingleMatchGoals, 3, 1, "EURO")]
    [InlineData(Core.QuestMaxNode, 1, 0, "EURO")]
    [InlineData(Core.QuestEditPlayers, 17, 0, "VALMORA CF")]
    public void A_quest_names_what_counts_for_it(int id, int first, int second, params string[] names)
    {
        var quest = new DailyQuestProgressItem(id, maxProgress: 1, difficulty: 0, first, second);
        string text = QuestTexts.GetDescription(Database.DailyQuests!.GetQuestDefinition(id)!, quest, new());
        Assert.All(names, name => Assert.Contains(name, text, StringComparison.Ordinal));
    }

    static void OpenQuests(GameDriver game, int rewardTrackSteps, int completedQuests = 1)
    {
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteCompletedQuests(completedQuests, rewardTrackSteps);
        game.OpenMenu();
        game.Press("home_quests");
    }
}
