namespace Strikora.Menu;

// Opening the shop and returning from it.
partial class MainMenu
{
    public const int ShopKitsTabNumber = 2;

    public void ShopClicked() => ShopClicked(0, audio: true, setPrevContext: true);

    /// <param name="tab">Tab to open: 0 for energy, 2 for kits.</param>
    /// <param name="setPrevContext">Whether the shop's back button leads to the current screen.</param>
    public void ShopClicked(int tab, bool audio, bool setPrevContext)
    {
        if (BlockButtons)
        {
            return;
        }
        bool inShop = CurrentContext == MenuContext.Shop;
        if (!inShop)
        {
            PreviousSelectedContext.hasNewKit = false;
            if (setPrevContext)
            {
                PreviousSelectedContext.SetContext(CurrentContext, CurrentGameMode);
            }
            Enter(MenuContext.Shop, shopWindow, "menu_shop", shop: true);
        }
        (shopWindow as ShopUI)?.OpenShop(tab, inShop);
        NotificationMarks.HomeButtonMark();
        Clicked(audio);
    }

    public void ShopBackClicked()
    {
        var context = PreviousSelectedContext.menuContext;
        var mode = PreviousSelectedContext.gameModeType;
        int layer = PreviousSelectedContext.modeLayer;
        PreviousSelectedContext.SetContext(MenuContext.None, GameModeType.Unknown);
        switch (context)
        {
            case MenuContext.None:
                BackClicked(false);
                return;
            case MenuContext.QuickMatch:
                QuickMatchClicked(false);
                break;
            case MenuContext.Trophies:
                TrophiesClicked();
                break;
            case MenuContext.Settings:
                SettingsClicked();
                break;
            case MenuContext.Help:
                HelpClicked();
                break;
            case MenuContext.Career:
                CareerClicked(false);
                break;
            case MenuContext.GameMode:
                GetBaseModeByType(mode)?.ResetWindow();
                OpenModeType(mode);
                break;
            case MenuContext.Achievements:
                AchievementsClicked();
                break;
            case MenuContext.Customization:
                TeamCustomizationClicked();
                break;
            case MenuContext.DailyQuests:
                DailyQuestsClicked();
                break;
        }
        if (layer > 0 && bgImage != null)
        {
            bgImage.Shown = true;
        }
    }

    /// <summary>
    /// Opens the shop for a player who comes from a level. The shop's back button leads to that level's map.
    /// </summary>
    public void GameToShop()
    {
        if (
            ModeOf(_gameInfo.GameType)
            is not (GameModeType.Unknown or GameModeType.QuickMatch or GameModeType.Season or GameModeType.Tournament)
                and var mode
        )
        {
            PreviousSelectedContext.SetContext(MenuContext.GameMode, mode);
        }
        PreviousSelectedContext.SetIDs(_gameInfo.PratciseId, 0);
        ShopClicked(0, audio: true, setPrevContext: false);
    }
}
