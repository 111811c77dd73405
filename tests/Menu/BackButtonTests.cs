using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Menu;

/// <summary>Tests what the header's back button and the back key close on each screen.</summary>
public class BackButtonTests : MenuTest, IConfirmWindowClient, IHelpWindowClient
{
    sealed class TestMode : GameMode
    {
        public bool isDetailOpen;

        public override void BackClicked() => Hide();

        public override bool CloseDetailView() => isDetailOpen && !(isDetailOpen = false);
    }

    sealed class TestWindow : MenuWindow
    {
        public override void BackClicked() => Hide();
    }

    TestMode? screen;

    T CreateWindow<T>(Action<T> prepare)
        where T : MenuWindow, new()
    {
        var holder = new SceneObject("fake");
        var canvas = holder.AddCanvas(new Canvas { Shown = false });
        return holder.Add<T>(w =>
        {
            w.mainMenu = menu;
            w.mainCanvas = canvas;
            prepare(w);
        });
    }

    /// <summary>For each part of the menu that can be closed, whether it is open.</summary>
    Dictionary<string, bool> OpenStates =>
        new()
        {
            ["money"] =
                !menu.notEnoughMoneyWindow.IsHidden && menu.notEnoughMoneyWindow.animator.CurrentStateName != "hide",
            ["question"] = menu.ConfirmWindow.IsUp,
            ["help"] = menu.HelpPopupWindow.IsUp,
            ["kits"] = menu.chooseKitWindow is { IsUp: true, IsClosing: false },
            ["news"] = World.Find<DivisionUp>() is { IsHidden: false, IsFadingOut: false },
            ["preview"] = QuickMatchScreen.IsPreview,
            ["detail"] = screen is { isDetailOpen: true },
            ["selection"] = !menu.selectTeamWindow.IsHidden,
            ["screen"] = screen is { IsHidden: false } || IsAnyWindowOpen,
        };

    bool IsAnyWindowOpen =>
        new[]
        {
            menu.settingsWindow,
            menu.helpWindow,
            menu.gamemodesWindow,
            menu.shopWindow,
            menu.achievementsWindow,
            menu.teamCustomizationWindow,
            menu.dailyQuestsWindow,
            World.Find<Trophies3>(),
        }.Any(w => w is { IsHidden: false });

    void Open(string where)
    {
        if (Enum.TryParse<GameModeType>(where, out var mode))
        {
            screen = CreateWindow<TestMode>(s => s.Type = mode);
            menu.GameModeClicked(screen, false);
            return;
        }
        Action open = where switch
        {
            "Home" => () => { },
            "Trophies" => menu.TrophiesClicked,
            "Settings" => menu.SettingsClicked,
            "Help" => menu.HelpClicked,
            "Career" => () => menu.CareerClicked(false),
            "Shop" => menu.ShopClicked,
            "Achievements" => menu.AchievementsClicked,
            "Customization" => menu.TeamCustomizationClicked,
            _ => menu.DailyQuestsClicked,
        };
        open();
    }

    void OpenPart(string what)
    {
        switch (what)
        {
            case "money":
                menu.Wallet.UseEnergy(99, true);
                break;
            case "question":
                menu.ConfirmWindow.Show();
                menu.ConfirmWindow.Setup(this, ConfirmWindowContext.Season);
                break;
            case "help":
                menu.HelpPopupWindow.Show();
                menu.HelpPopupWindow.Setup(this, HelpWindowContext.Season);
                break;
            case "kits":
                menu.chooseKitWindow.Show(GameModeType.Copa, 17, KitType.Home, 0);
                break;
            case "news":
                menu.DivisionUp(division: false, 0, 0, doubleRewards: false);
                RunFrames(60);
                break;
            case "preview":
                menu.ShowMatchPreview(GameType.Season, 17, 65, "Round 1", 1, 2);
                break;
            case "detail":
                screen!.isDetailOpen = true;
                break;
            case "selection":
                menu.OpenTeamSelection(screen!.Type);
                break;
        }
        RunFrames(30);
    }

    [Theory]
    [InlineData("Home", "", "-", "asks")]
    [InlineData("Home", "question", "-", "question")]
    [InlineData("Home", "money", "-", "money")]
    [InlineData("Settings", "", "screen", "screen")]
    [InlineData("Help", "", "-", "screen")]
    [InlineData("Career", "", "screen", "screen")]
    [InlineData("Trophies", "", "screen", "screen")]
    [InlineData("Shop", "", "screen", "screen")]
    [InlineData("Achievements", "", "screen", "screen")]
    [InlineData("Achievements", "question", "screen", "question")]
    [InlineData("Customization", "question", "question", "question")]
    [InlineData("Customization", "", "screen", "screen")]
    [InlineData("DailyQuests", "", "screen", "screen")]
    [InlineData("Career_Basics", "kits selection", "kits", "kits")]
    [InlineData("Career_Basics", "selection", "selection", "selection")]
    [InlineData("Career_Basics", "", "screen", "screen")]
    [InlineData("DailyChallenges", "preview news", "preview", "news")]
    [InlineData("DailyChallenges", "", "screen", "screen")]
    [InlineData("Copa", "preview question", "preview", "preview")]
    [InlineData("LOC", "question selection", "question", "question")]
    [InlineData("Euro", "selection", "selection", "selection")]
    [InlineData("Euro", "", "screen", "screen")]
    [InlineData("Season", "preview question", "preview", "preview")]
    [InlineData("Season", "question help detail", "help", "question")]
    [InlineData("Season", "help detail", "help", "help")]
    [InlineData("Season", "detail", "detail", "detail")]
    [InlineData("Season", "", "screen", "screen")]
    [InlineData("Tournament", "question help", "screen", "question")]
    [InlineData("Tournament", "help", "screen", "help")]
    [InlineData("Tournament", "", "screen", "screen")]
    [InlineData("Debug", "", "screen", "screen")]
    public void Back_closes_only_one_window_or_detail_at_a_time(
        string screenName,
        string openParts,
        string closedByButton,
        string closedByKey
    )
    {
        foreach (bool key in (bool[])[false, true])
        {
            World.Clear();
            OpenMenu();
            menu.Windows.shopWindow = CreateWindow<TestWindow>(_ => { });
            menu.Windows.achievementsWindow = CreateWindow<TestWindow>(_ => { });
            menu.Windows.teamCustomizationWindow = CreateWindow<TestWindow>(_ => { });
            menu.Windows.dailyQuestsWindow = CreateWindow<TestWindow>(_ => { });
            Open(screenName);
            RunFrames(120);
            foreach (string what in openParts.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                OpenPart(what);
            }
            var before = OpenStates;
            if (key)
            {
                PressKey(Key.Escape);
            }
            else
            {
                menu.BackClicked(true);
            }
            RunFrames(1);
            var after = OpenStates;
            string closed =
                after["question"] && !before["question"]
                    ? "asks"
                    : string.Join(' ', before.Where(w => w.Value && !after[w.Key]).Select(w => w.Key));
            Assert.Equal(key ? closedByKey : closedByButton, closed == "" ? "-" : closed);
        }
    }

    [Fact]
    public void Only_a_yes_to_the_question_about_leaving_ends_the_game()
    {
        OpenMenu();
        PressKey(Key.Escape);
        game.Press("label_no");
        Assert.False(Device.IsQuitRequested);

        game.RunSeconds(1);
        PressKey(Key.Escape);
        game.Press("label_yes");
        Assert.True(Device.IsQuitRequested);
    }

    [Fact]
    public void A_popup_that_was_closed_by_two_presses_can_open_again()
    {
        OpenMenu();
        OpenPart("money");
        PressKey(Key.Escape);
        PressKey(Key.Escape);
        RunFrames(60);
        OpenPart("money");
        Assert.Equal("up", menu.notEnoughMoneyWindow.animator!.CurrentStateName);
    }

    [Fact]
    public void Hammering_on_Escape_asks_about_quitting_only_twice_in_a_second()
    {
        OpenMenu();
        int questions = 0;
        for (int frame = 0; frame < 60; frame++)
        {
            if (frame % 4 == 0)
            {
                game.Controls.PressAndRelease(Key.Escape);
            }
            bool wasUp = menu.ConfirmWindow.IsUp;
            RunFrames(1);
            questions += menu.ConfirmWindow.IsUp && !wasUp ? 1 : 0;
        }
        Assert.Equal(2, questions);
    }

    /// <summary>A folder in place of the file stops the game from saving.</summary>
    [Fact]
    public void The_question_about_quitting_tells_that_the_progress_cannot_be_saved()
    {
        OpenMenu();
        Directory.CreateDirectory(CryptoPrefs.MainFile!.FilePath + ".new");
        Currency.Instance.UpdateByValue(500);
        PressKey(Key.Escape);
        game.WaitFor("save_refused");
    }

    void IConfirmWindowClient.DialogCancel(ConfirmWindowContext context) { }

    void IConfirmWindowClient.DialogConfirm(ConfirmWindowContext context) { }

    void IConfirmWindowClient.DialogHideCallback(ConfirmWindowContext context) => menu.ConfirmWindow.Hide();

    void IHelpWindowClient.DialogHelpPopupHideCallback() => menu.HelpPopupWindow.Hide();
}
