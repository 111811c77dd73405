/*
 * Takes a GameDriver to the quests, achievements, shop, team editor, daily challenges and a locked
 * quick match mode. Saved progress, currency, energy and input device are set before the screen
 * that shows them opens, and button presses do the rest. Many routes extend another one, such as
 * the shop's purchase question and the kits after it, so a changed step carries over to those that
 * follow. OpenChallengeCycle prepares the ladder for the routes that need rounds already won.
 */
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Opens the quests, achievements, shop, team editor and daily challenges for tests and pictures.</summary>
static class DailyScreens
{
    [Screen("quests")]
    static void ShowQuests(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteCompletedQuests(count: 2);
        game.OpenMenu();
        game.Press("home_quests");
    }

    /// <summary>Shows the quests while the screen is half faded in, to check that everything on it fades.</summary>
    [Screen("quests-faded")]
    static void ShowHalfFadedQuests(GameDriver game)
    {
        ShowQuests(game);
        // An animation still running could set the alpha again and undo the fading below.
        game.WaitForAnimations();
        foreach (var canvas in Stage.Main.Canvases.Where(canvas => canvas.Visible))
        {
            foreach (var part in canvas.Children)
            {
                // Multiplies instead of setting a value, so parts that were already translucent
                // keep their proportion: 1 becomes .5 and .4 becomes .2. Only the direct children
                // of a canvas are changed; what lies deeper has to fade along with them, which is
                // what the picture shows.
                part.Alpha *= .5f;
            }
        }
    }

    [Screen("quests-kit-won")]
    static void ShowKitWon(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteCompletedQuests(count: 1, claimedTrackSteps: 2);
        game.OpenMenu();
        game.Press("home_quests");
        game.Press("mainmenu_reward_claim");
        game.WaitFor("quest_kit_info");
    }

    [Screen("quests-kit-claimed")]
    static void ShowKitClaimed(GameDriver game)
    {
        ShowKitWon(game);
        game.Press("label_continue");
        game.WaitForMenu();
        // Leaves the quests and opens them again, so that the picture shows how the claimed kit
        // looks on a later visit and not just after the claim.
        game.GoBack();
        game.Press("home_quests");
    }

    [Screen("achievements-at-first")]
    static void ShowAchievementsInNewGame(GameDriver game)
    {
        game.OpenMenu();
        game.Press("home_achievements");
    }

    [Screen("achievements")]
    static void ShowAchievements(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteAchievementCounts(AchievementCategoryType.QuickMatch, count: 1);
        game.OpenMenu();
        game.Press("home_achievements");
        game.Press("menu_quickmatch");
    }

    [Screen("shop-energy")]
    static void ShowShop(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        Currency.Instance.UpdateByValue(2450);
        game.OpenMenu();
        game.Press("home_shop");
    }

    [Screen("shop-energy-question")]
    static void ShowEnergyQuestion(GameDriver game)
    {
        // Energy has to be lowered before ShowShop opens the shop, so that there is something to
        // refill when the offer is pressed.
        Energy.Instance.UpdateByValue(-25);
        ShowShop(game);
        game.Press("200");
        game.WaitFor("label_yes");
    }

    [Screen("shop-question")]
    static void ShowPurchaseQuestion(GameDriver game)
    {
        ShowShop(game);
        game.Press("shop_kits");
        game.Press("Aurora");
    }

    [Screen("shop-kits")]
    static void ShowKits(GameDriver game)
    {
        ShowPurchaseQuestion(game);
        // Confirms the question that ShowPurchaseQuestion left open; the currency added in
        // ShowShop pays for the kit.
        game.Press("label_yes");
        game.RunSeconds(2);
    }

    [Screen("shop-rewards")]
    static void ShowRewardKits(GameDriver game)
    {
        ShowShop(game);
        game.Press("Phoenix");
    }

    [Screen("editor-teams")]
    static void ShowTeamEditor(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenMenu();
        game.Press("home_team");
    }

    [Screen("editor-rows")]
    static void ShowEditorRows(GameDriver game)
    {
        ShowTeamEditor(game);
        game.Press("label_edit");
        game.RunSeconds(1);
    }

    [Screen("editor-restore-question")]
    static void ShowRestoreQuestion(GameDriver game)
    {
        ShowEditorRows(game);
        game.Press("Etchebarne");
        game.Controls.Type("Marino");
        // Lets the game take in the typed name before Enter confirms it. The changed name gives
        // the restore button something to undo.
        game.RunFrames();
        game.PressKey(Key.Enter);
        game.Press("label_default");
        game.WaitFor("label_yes");
    }

    [Screen("editor-keyboard")]
    static void ShowOnScreenKeyboard(GameDriver game)
    {
        // Set before the editor opens, because the on-screen keyboard belongs to play with a
        // gamepad; PadSouth then opens it on the focused row.
        game.CurrentDevice = InputDevice.Gamepad;
        ShowEditorRows(game);
        game.PressKey(Key.PadSouth);
        game.WaitFor("label_ok");
    }

    [Screen("challenges-name")]
    static void ShowNameEntry(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenDailyChallenges();
    }

    [Screen("challenges-ladder")]
    static void ShowLadder(GameDriver game) => OpenChallengeCycle(game, roundsWon: 2);

    [Screen("challenges-round")]
    static void ShowRound(GameDriver game)
    {
        ShowLadder(game);
        // The stop has the same number as the rounds won, which makes it the next one to play.
        // ShowTrophy pairs 5 with 5 in the same way, while ShowSpecialRound looks ahead to stop 5
        // with only 2 won.
        game.Press(game.FindChallengeStop(2));
    }

    [Screen("challenges-rewards")]
    static void ShowLadderRewards(GameDriver game)
    {
        OpenChallengeCycle(game, roundsWon: 5, reward: 1);
        game.Press("challenge_rewards");
    }

    [Screen("challenges-special")]
    static void ShowSpecialRound(GameDriver game)
    {
        ShowLadder(game);
        game.Press(game.FindChallengeStop(5));
    }

    [Screen("challenges-trophy")]
    static void ShowTrophy(GameDriver game)
    {
        OpenChallengeCycle(game, roundsWon: 5);
        game.Press(game.FindChallengeStop(5));
    }

    [Screen("challenges-new-cycle")]
    static void ShowNewChallengeCycle(GameDriver game)
    {
        ShowLadder(game);
        // Moves the game's clock on by a day while the ladder is open, so the new cycle begins in
        // front of the player and has to be announced.
        game.Now += TimeSpan.FromDays(1);
        game.WaitFor("label_continue");
        game.WaitForAnimations();
    }

    [Screen("quick-match-locked-mode")]
    static void ShowLockedMode(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenMenu();
        game.Press("menu_quickmatch");
        game.Press("label_continue");
        game.Press("next");
        game.WaitFor("gamemode_challenges");
    }

    /// <summary>
    /// The reward is that of the second rank unless a caller gives another; ShowLadderRewards
    /// passes 1 instead.
    /// </summary>
    static void OpenChallengeCycle(GameDriver game, int roundsWon, int reward = BaseChallengeDefinition.Rank2BaseReward)
    {
        SavedGames.WriteFinishedCareer();
        SavedGames.WriteChallenges(roundsWon, reward);
        game.OpenDailyChallenges();
    }
}
