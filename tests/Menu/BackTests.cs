using Engine.Interface;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Tests.Menu;

/// <summary>Tests what the header's back button and the back key close on each screen.</summary>
public class BackTests : MenuTest, IConfirmWindowClient, IHelpWindowClient
{
    sealed class Screen : GameMode
    {
        public bool hasDetail;

        public override void BackClicked() => Hide();

        public override bool CloseDetail() => hasDetail && !(hasDetail = false);
    }

    sealed class Window : MenuWindow
    {
        public override void BackClicked() => Hide();
    }

    Screen? screen;

    T Make<T>(Action<T> prepare)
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

    /// <summary>Tells for everything that can be closed whether it is open.</summary>
    Dictionary<string, bool> Up =>
        new()
        {
            ["money"] = !menu.notEnoughMoneyWindow.IsHidden && menu.notEnoughMoneyWindow.animator.Current != "hide",
            ["question"] = menu.ConfirmWindow.IsUp,
            ["help"] = menu.HelpPopupWindow.IsUp,
            ["kits"] = menu.chooseKitWindow is { IsUp: true, IsLeaving: false },
            ["news"] = World.Find<DivisionUp>() is { IsHidden: false, IsLeaving: false },
            ["preview"] = Quick.IsPreview,
            ["detail"] = screen is { hasDetail: true },
            ["selection"] = !menu.selectTeamWindow.IsHidden,
            ["screen"] = screen is { IsHidden: false } || AnyWindowShows,
        };

    bool AnyWindowShows =>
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
            screen = Make<Screen>(s => s.Type = mode);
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

    void Raise(string what)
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
                Frames(60);
                break;
            case "preview":
                menu.ShowMatchPreview(GameType.Season, 17, 65, "Round 1", 1, 2);
                break;
            case "detail":
                screen!.hasDetail = true;
                break;
            case "selection":
                menu.SelectTeam(screen!.Type);
                break;
        }
        Frames(30);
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
    public void One_thing_closes_at_a_time(string where, string up, string byButton, string byKey)
    {
        foreach (bool key in (bool[])[false, true])
        {
            World.Clear();
            OpenMenu();
            menu.Windows.shopWindow = Make<Window>(_ => { });
            menu.Windows.achievementsWindow = Make<Window>(_ => { });
            menu.Windows.teamCustomizationWindow = Make<Window>(_ => { });
            menu.Windows.dailyQuestsWindow = Make<Window>(_ => { });
            Open(where);
            Frames(120);
            foreach (string what in up.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                Raise(what);
            }
            var before = Up;
            if (key)
            {
                Strike(Key.Escape);
            }
            else
            {
                menu.BackClicked(true);
            }
            Frames(1);
            var after = Up;
            string closed =
                after["question"] && !before["question"]
                    ? "asks"
                    : string.Join(' ', before.Where(w => w.Value && !after[w.Key]).Select(w => w.Key));
            Assert.Equal(key ? byKey : byButton, closed == "" ? "-" : closed);
        }
    }

    [Fact]
    public void A_popup_that_was_sent_away_twice_comes_again()
    {
        OpenMenu();
        Raise("money");
        Strike(Key.Escape);
        Strike(Key.Escape);
        Frames(60);
        Raise("money");
        Assert.Equal("up", menu.notEnoughMoneyWindow.animator!.Current);
    }

    void IConfirmWindowClient.DialogCancel(ConfirmWindowContext context) { }

    void IConfirmWindowClient.DialogConfirm(ConfirmWindowContext context) { }

    void IConfirmWindowClient.DialogHideCallback(ConfirmWindowContext context) => menu.ConfirmWindow.Hide();

    void IHelpWindowClient.DialogHelpPopupHideCallback() => menu.HelpPopupWindow.Hide();
}
