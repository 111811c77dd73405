namespace Strikora.Workshop;

/// <summary>Quests, achievements and the shop.</summary>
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
        game.Press("Fenix");
    }
}
