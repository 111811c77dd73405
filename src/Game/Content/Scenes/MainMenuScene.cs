using Engine.Drawing;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>Number 1.</summary>
static class MainMenuScene
{
    public static IEnumerator<Wait> Build(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { IsMain = true });
        new SceneObject("Sounds").Add<AudioManager>();
        Leveling.Create();
        var owner = new SceneObject("Menu");
        var menu = new MainMenu
        {
            gameModes = ModeScreens.Wrappers,
            teamLogoDatabaseRef = new("TeamLogos/all"),
            achievementsPopup = AchievementPopupLayout.Template,
            playerNameRender = new SceneObject("Shirt names").Add<PlayerNameRender>(),
            confirmWindow = ConfirmWindowLayout.Template.Create<ConfirmWindow>(),
            helpPopupWindow = HelpWindowLayout.Template.Create<HelpWindow>(),
            loadingAnim = LoadingScreen.Build(shown: false).Rings,
            gameModeLoadingAnim = LoadingAnimSimpleLayout.Template.Create<LoadingAnimSimple>(),
            notEnoughMoneyWindow = NotEnoughMoneyLayout.Template.Create<NotEnoughMoney>(),
        };
        menu.notEnoughMoneyWindow.mainMenu = menu;
        MenuBackground.Build(owner, menu);
        var settings = SettingsLayout.Build(menu);
        menu.settingsWindow = settings;
        menu.bgMusic = settings.audioMusic;
        menu.helpWindow = HelpLayout.Build(menu);
        menu.gamemodesWindow = ModesLayout.Build(menu);
        yield return Wait.Frame;
        menu.shopWindow = ShopLayout.Build(menu);
        menu.selectTeamWindow = TeamSelectionLayout.Build(menu);
        menu.cupFinishedWindow = CupFinishedLayout.Build();
        menu.chooseKitWindow = KitChooserLayout.Build(menu);
        menu.dailyQuestsWindow = DailyQuestsLayout.Build(menu);
        menu.teamCustomizationWindow = TeamEditorLayout.Build(menu);
        menu.achievementsWindow = AchievementsLayout.Build(menu);

        menu.mainButtonsWindow = HomeLayout.Build(menu);
        menu.topLeftMenu = HeaderLayout.Build(menu);
        owner.Add(menu);
        // Whoever chooses his teams needn't wait for the stadium afterwards.
        if (Graphics.Ready)
        {
            foreach (var one in Database.Stadiums.AllLevels)
            {
                StadiumScenery.Begin(one.Id);
            }
        }
    }
}
