using Strikora.Menu;

namespace Strikora.Stage;

/// <summary>
/// Plays what the home screen offers beside the modes: quick match, quests, achievements, shop, editor and trophy room.
/// </summary>
sealed class HomeChapter(PlaythroughBot bot)
{
    GameDriver Driver => bot.Driver;
    MainMenu Menu => bot.Menu;

    /// <summary>Plays a quick match with the teams that are already chosen.</summary>
    /// <param name="arrowPresses">Number of presses on the arrow that changes the rules; 0 keeps the classic rules.</param>
    public void PlayQuickMatch(int arrowPresses)
    {
        Open("menu_quickmatch");
        bot.Press("label_continue");
        var settings = World.Find<QuickMatchCustomization>()!;
        for (int step = 0; step < arrowPresses; step++)
        {
            bot.Press(settings.gameModeArrowRight);
        }
        bot.StayOnScreen($"quick-match-rules-{arrowPresses}");
        bot.Press("pratcise_play");
        bot.PlayMatch($"quick match, {GameInfo.Instance.SpecialMode}");
        bot.RestartGame();
    }

    public void CollectRewards()
    {
        ClaimQuests();
        ClaimAchievements();
    }

    /// <summary>Buys the cheapest kit if there are enough coins, and the first time also an energy pack.</summary>
    public void Shop()
    {
        Open("home_shop");
        var products = World.FindAll<CosmeticProduct>().Where(product => product.buyButton.Visible).ToArray();
        if (bot.Tally.EnergyPacksBought == 0 && BuyCheapest(products.Where(product => !IsKit(product))))
        {
            bot.Tally.EnergyPacksBought++;
        }
        if (BuyCheapest(products.Where(IsKit)))
        {
            bot.Tally.KitsBought++;
        }

        static bool IsKit(CosmeticProduct product) => Database.Shop.Cosmetics.Contains(product.Def);
    }

    public void EditTeam()
    {
        const int Striker = 9;
        Open("home_team");
        bot.Press("label_edit");
        var row = ((TeamCustomization)Menu.teamCustomizationWindow).customizationRoster[Striker];
        string surname = row.Surname + "a";
        bot.AddLetters(row.surnameField, "a");
        bot.StayOnScreen("editor");
        bot.RestartGame();
        Open("home_team");
        if (!VisibleScreen.Texts.Any(text => text.Contains(surname, StringComparison.OrdinalIgnoreCase)))
        {
            bot.Inspector.Fail($"The editor has forgotten the name {surname}.");
        }
    }

    public void VisitTrophyRoom()
    {
        Open("home_trophies");
        foreach (var (index, shelf) in World.Find<Trophies3>()!.shelves.Index())
        {
            bot.Press(shelf.Tab);
            while (shelf.FirstClaimable is { } trophy)
            {
                bot.Press(trophy.claimButton);
                Driver.WaitUntil(() => !trophy.CanBeClaimed);
            }
            bot.StayOnScreen($"trophy-shelf-{index}");
        }
    }

    void Open(string button)
    {
        bot.GoHome();
        bot.Press(button);
        bot.PassAnnouncements();
        bot.StayOnScreen(button, seconds: 1);
    }

    bool BuyCheapest(IEnumerable<CosmeticProduct> choice)
    {
        int coins = Currency.Instance.Coins;
        if (choice.MinBy(product => product.Price) is not { } product || product.Price > coins)
        {
            return false;
        }
        bot.Press(product.root);
        bot.Press("label_yes");
        bot.StayOnScreen("shop-bought");
        bot.Inspector.Report($"buys {product.Def.Name} for {product.Price} of {coins} coins");
        if (Currency.Instance.Coins != coins - product.Price)
        {
            bot.Inspector.Fail($"{product.Def.Name} has cost {coins - Currency.Instance.Coins} coins.");
        }
        return true;
    }

    public void ClaimQuests()
    {
        bot.GoHome();
        bot.Press("home_quests");
        var screen = (DailyQuestsUI)Menu.dailyQuestsWindow;
        WaitForQuests(screen);
        while (Array.Find(screen.dailyQuests, quest => quest.IsClaimable) is { } quest)
        {
            bot.Press(quest.claimButton);
            Driver.WaitUntil(() => !quest.IsClaimable);
            bot.Tally.QuestsClaimed++;
            WaitForQuests(screen);
        }
    }

    /// <summary>Waits until the quests accept presses, and closes the window that announces a new kit.</summary>
    void WaitForQuests(DailyQuestsUI screen)
    {
        bot.StayOnScreen("quests");
        Driver.WaitUntil(() => VisibleScreen.Shows("quest_kit_info") || !(screen.BlockInput || Menu.BlockButtons));
        if (VisibleScreen.Shows("quest_kit_info"))
        {
            bot.StayOnScreen("quests-kit");
            bot.Press("label_continue");
            WaitForQuests(screen);
        }
    }

    void ClaimAchievements()
    {
        Open("home_achievements");
        var screen = Menu.achievementsWindow;
        Driver.WaitUntil(() => !screen.BlockInput);
        foreach (var tab in World.FindAll<AchievementCategory>().Where(tab => tab.HasClaimableRewards).ToArray())
        {
            bot.Press(tab.root);
            while (World.FindAll<Achievement>().FirstOrDefault(IsOffered) is { } card)
            {
                int coins = Currency.Instance.Coins;
                bot.Press(card.button);
                Driver.WaitUntil(() => Currency.Instance.Coins > coins);
                bot.Tally.AchievementsClaimed++;
                bot.StayOnScreen($"achievements-{tab.CategoryType}");
                Driver.WaitUntil(() => !screen.BlockInput);
            }
        }

        static bool IsOffered(Achievement card) => card is { IsClaimable: true, root.Visible: true };
    }
}
