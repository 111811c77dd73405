namespace Strikora.Menu;

// Opening and closing the menu's screens. Opening one always closes the current one first.
partial class MainMenu
{
    public void PratciseClicked(bool audio)
    {
        if (BlockButtons || GetBaseModeByType(GameModeType.Career_Basics) is not { } career)
        {
            return;
        }
        Enter(MenuContext.Pratcise, career, null);
        topLeftMenu.ButtonsActive(home: false, settings: false, back: true);
        career.BlockAnimation = false;
        Clicked(audio);
    }

    public void SettingsClicked() => Open(MenuContext.Settings, settingsWindow, "menu_settings");

    public void HelpClicked()
    {
        if (BlockButtons)
        {
            return;
        }
        Enter(MenuContext.Help, helpWindow, null);
        topLeftMenu.ShowOnlyHomeButton(Loc.Get("menu_help"));
        Clicked(true);
    }

    public void CareerClicked(bool audio) => Open(MenuContext.Career, gamemodesWindow, "label_career", audio);

    public void TeamCustomizationClicked() =>
        Open(MenuContext.Customization, teamCustomizationWindow, "menu_userprofile");

    public void AchievementsClicked() => Open(MenuContext.Achievements, achievementsWindow, "menu_achievements");

    public void DailyQuestsClicked() =>
        Open(MenuContext.DailyQuests, dailyQuestsWindow, "menu_dailyquests", shop: true);

    void Open(MenuContext context, MenuWindow window, string title, bool audio = true, bool shop = false)
    {
        if (BlockButtons)
        {
            return;
        }
        Enter(context, window, title, shop);
        if (context is MenuContext.Achievements or MenuContext.DailyQuests)
        {
            NotificationMarks.HomeButtonMark();
        }
        Clicked(audio);
    }

    /// <summary>Closes the open screen and makes the given context the current one.</summary>
    void Enter(MenuContext context)
    {
        ResetContext();
        CurrentContext = context;
        mainButtonsWindow.Hide();
    }

    void EnterMode(GameModeType mode)
    {
        Enter(MenuContext.GameMode);
        CurrentGameMode = mode;
    }

    /// <summary>Closes the open screen, then shows a window with its title in the header.</summary>
    void Enter(MenuContext context, MenuWindow window, string? title, bool shop = false)
    {
        Enter(context);
        if (title != null)
        {
            ShowHeader(Loc.Get(title), shop);
        }
        window.Show();
    }

    void ShowHeader(string title, bool shop = false)
    {
        topLeftMenu.ButtonsActive(home: true, settings: false, back: true);
        topLeftMenu.HeaderActive(active: true, xpBar: false, title, shop);
    }

    /// <summary>Rewrites the title of the settings after a change of language.</summary>
    public void UpdateTopHeaderText() => ShowHeader(Loc.Get("menu_settings"));

    MenuWindow? WindowOf(MenuContext context) =>
        context switch
        {
            MenuContext.Trophies => _trophyRoom.Window,
            MenuContext.Settings => settingsWindow,
            MenuContext.Help => helpWindow,
            MenuContext.Shop => shopWindow,
            MenuContext.Achievements => achievementsWindow,
            MenuContext.DailyQuests => dailyQuestsWindow,
            MenuContext.Customization => teamCustomizationWindow,
            MenuContext.Pratcise => GetBaseModeByType(GameModeType.Career_Basics),
            MenuContext.Career => gamemodesWindow,
            _ => null,
        };

    public void ResetContext()
    {
        ResetBgImage();
        CloseKitChooser();
        if (CurrentContext is MenuContext.Career or MenuContext.None)
        {
            PreviousSelectedContext.Default();
        }
        WindowOf(CurrentContext)?.Hide();
        if (CurrentContext == MenuContext.GameMode)
        {
            if (CurrentGameMode is GameModeType.Season or GameModeType.Tournament or GameModeType.QuickMatch)
            {
                GetBaseModeByType(CurrentGameMode)?.Hide();
            }
            VisibleModeScreen?.Hide();
        }
        if (CurrentContext is MenuContext.Pratcise or MenuContext.GameMode)
        {
            selectTeamWindow.Hide();
        }
        CurrentContext = MenuContext.None;
    }

    /// <summary>Closes everything and shows the home screen.</summary>
    /// <param name="sound">Whether the player has pressed the home button, which plays a sound.</param>
    public void ResetWindows(bool sound)
    {
        if (BlockButtons)
        {
            return;
        }
        PreviousSelectedContext.Default();
        var mode = CurrentContext == MenuContext.GameMode ? GetBaseModeByType(CurrentGameMode) : null;
        if (sound && mode is { IsBusy: true })
        {
            return;
        }
        ResetBgImage();
        mode?.ResetWindow();
        AchievementTracker.SetAchievementsMark(false);
        CloseKitChooser();
        _contextStack.Clear();
        HideHeader();
        CurrentContext = MenuContext.None;
        CurrentGameMode = GameModeType.Unknown;
        HideFlash();
        mainButtonsWindow.Show();
        foreach (
            var window in (MenuWindow?[])
                [
                    selectTeamWindow,
                    teamCustomizationWindow,
                    _trophyRoom.Window,
                    settingsWindow,
                    helpWindow,
                    shopWindow,
                    achievementsWindow,
                    dailyQuestsWindow,
                    gamemodesWindow,
                ]
        )
        {
            window?.Hide();
        }
        foreach (var one in gameModes)
        {
            one.Mode.IfAlive()?.Hide();
        }
        NotificationMarks.HomeButtonMark();
        if (sound)
        {
            AudioManager.PlayClick();
        }
    }

    void CloseKitChooser()
    {
        if (chooseKitWindow.IsUp)
        {
            chooseKitWindow.ForceHide();
        }
    }

    /// <summary>Slides the header out. Its buttons are switched off at the end.</summary>
    void HideHeader()
    {
        topLeftMenu.ButtonsActive(home: false, settings: true, back: false);
        topLeftMenu.HeaderActive(active: false, xpBar: false, "", shop: false);
    }

    public void ResetBgImage()
    {
        if (bgImage == null)
        {
            return;
        }
        bgImage.Shown = true;
        bgImage.Kind = Engine.Interface.ImageKind.Stretched;
        if (bgSprite != null)
        {
            bgImage.Sprite = bgSprite;
        }
    }
}
