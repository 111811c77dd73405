using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Quests, achievements, shop, team editor and daily challenges.</summary>
static class DailyScreens
{
    [Screen("quests")]
    static void Quests(GameDriver game)
    {
        SavedGames.FinishCareer();
        SavedGames.CompleteQuests(count: 2);
        game.OpenMenu();
        game.Press("home_quests");
    }

    /// <summary>
    /// Shows the quests half transparent, as while the screen fades in. Everything drawn there has to fade with the
    /// screen.
    /// </summary>
    [Screen("quests-faded")]
    static void Faded(GameDriver game)
    {
        Quests(game);
        game.Settle();
        foreach (var canvas in Stage.Main.Canvases.Where(canvas => canvas.Visible))
        {
            foreach (var part in canvas.Children)
            {
                part.Alpha *= .5f;
            }
        }
    }

    [Screen("quests-kit-won")]
    static void KitWon(GameDriver game)
    {
        SavedGames.FinishCareer();
        SavedGames.CompleteQuests(count: 1, trackSteps: 2);
        game.OpenMenu();
        game.Press("home_quests");
        game.Press("mainmenu_reward_claim");
        game.Until("quest_kit_info");
    }

    [Screen("quests-kit-claimed")]
    static void KitClaimed(GameDriver game)
    {
        KitWon(game);
        game.Press("label_continue");
        game.AwaitMenu();
        game.Back();
        game.Press("home_quests");
    }

    [Screen("achievements-at-first")]
    static void AchievementsAtFirst(GameDriver game)
    {
        game.OpenMenu();
        game.Press("home_achievements");
    }

    [Screen("achievements")]
    static void Achievements(GameDriver game)
    {
        SavedGames.FinishCareer();
        SavedGames.CountAchievements(AchievementCategoryType.QuickMatch, steps: 1);
        game.OpenMenu();
        game.Press("home_achievements");
        game.Press("menu_quickmatch");
    }

    [Screen("shop-energy")]
    static void Shop(GameDriver game)
    {
        SavedGames.FinishCareer();
        Currency.Instance.UpdateByValue(2450);
        game.OpenMenu();
        game.Press("home_shop");
    }

    [Screen("shop-energy-question")]
    static void EnergyQuestion(GameDriver game)
    {
        Energy.Instance.UpdateByValue(-25);
        Shop(game);
        game.Press("200");
        game.Until("label_yes");
    }

    [Screen("shop-question")]
    static void Question(GameDriver game)
    {
        Shop(game);
        game.Press("shop_kits");
        game.Press("Aurora");
    }

    [Screen("shop-kits")]
    static void Kits(GameDriver game)
    {
        Question(game);
        game.Press("label_yes");
        game.Seconds(2);
    }

    [Screen("shop-rewards")]
    static void Rewards(GameDriver game)
    {
        Shop(game);
        game.Press("Phoenix");
    }

    [Screen("editor-teams")]
    static void Editor(GameDriver game)
    {
        SavedGames.FinishCareer();
        game.OpenMenu();
        game.Press("home_team");
    }

    [Screen("editor-rows")]
    static void EditorRows(GameDriver game)
    {
        Editor(game);
        game.Press("label_edit");
        game.Seconds(1);
    }

    [Screen("editor-restore-question")]
    static void RestoreQuestion(GameDriver game)
    {
        EditorRows(game);
        game.Menu.ConfirmWindow.Show();
        game.Menu.ConfirmWindow.Setup(game.Menu, ConfirmWindowContext.Customization);
    }

    [Screen("editor-keyboard")]
    static void Keyboard(GameDriver game)
    {
        game.Means = InputMeans.Gamepad;
        EditorRows(game);
        game.Strike(Key.PadDown);
        game.Until("label_ok");
    }

    [Screen("challenges-name")]
    static void Name(GameDriver game)
    {
        SavedGames.FinishCareer();
        game.OpenChallenges();
    }

    [Screen("challenges-ladder")]
    static void Ladder(GameDriver game) => OpenCycle(game, roundsWon: 2);

    [Screen("challenges-round")]
    static void Round(GameDriver game)
    {
        Ladder(game);
        game.Press(game.ChallengeStop(2));
    }

    [Screen("challenges-rewards")]
    static void LadderRewards(GameDriver game)
    {
        OpenCycle(game, roundsWon: 5, reward: 1);
        game.Press("challenge_rewards");
    }

    [Screen("challenges-special")]
    static void Special(GameDriver game)
    {
        Ladder(game);
        game.Press(game.ChallengeStop(5));
    }

    [Screen("challenges-trophy")]
    static void Trophy(GameDriver game)
    {
        OpenCycle(game, roundsWon: 5);
        game.Press(game.ChallengeStop(5));
    }

    [Screen("challenges-new-cycle")]
    static void NewCycle(GameDriver game)
    {
        Ladder(game);
        game.Now += TimeSpan.FromDays(1);
        game.Until("label_continue");
        game.Settle();
    }

    [Screen("quick-match-locked-mode")]
    static void LockedMode(GameDriver game)
    {
        SavedGames.FinishCareer();
        game.OpenMenu();
        game.Press("menu_quickmatch");
        game.Press("label_continue");
        game.Press("next");
        game.Until("gamemode_challenges");
    }

    static void OpenCycle(GameDriver game, int roundsWon, int reward = BaseChallengeDefinition.Rank2BaseReward)
    {
        SavedGames.FinishCareer();
        SavedGames.PlayChallenges(roundsWon, reward);
        game.OpenChallenges();
    }
}
