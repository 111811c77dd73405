using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Opens the title, the home screen, the quick match and the menu's popups for tests and pictures.</summary>
static class MenuScreens
{
    [Screen("title")]
    static void ShowTitle(GameDriver game)
    {
        Scenes.Load(GameScenes.First);
        game.WaitFor("splash_tap");
    }

    [Screen("loading")]
    static void ShowLoadingScreen(GameDriver game) => LoadingScreen.Build(shown: true).Rings.Show();

    [Screen("save-warning")]
    static void ShowSaveWarning(GameDriver game)
    {
        ShowHome(game);
        new SceneObject("Save warning").AddCanvas(SaveWarningLayout.Build());
    }

    [Screen("home-at-first")]
    static void ShowHomeInNewGame(GameDriver game) => game.OpenMenu();

    [Screen("home")]
    static void ShowHome(GameDriver game)
    {
        SavedGames.WriteFinishedCareer();
        game.OpenMenu();
    }

    [Screen("settings")]
    static void ShowSettings(GameDriver game)
    {
        ShowHome(game);
        game.Press("settings");
    }

    [Screen("help")]
    static void ShowHelp(GameDriver game)
    {
        ShowHome(game);
        game.Press("help");
    }

    [Screen("modes-at-first")]
    static void ShowModesInNewGame(GameDriver game)
    {
        ShowHomeInNewGame(game);
        game.Press("label_career");
        game.WaitUntil(() => game.Menu.gamemodesWindow is { BlockInput: false });
    }

    [Screen("modes")]
    static void ShowModes(GameDriver game)
    {
        ShowHome(game);
        game.Press("label_career");
        game.WaitUntil(() => game.Menu.gamemodesWindow is { BlockInput: false });
    }

    [Screen("quick-match-teams")]
    static void ShowQuickMatchTeams(GameDriver game)
    {
        ShowHome(game);
        game.Press("menu_quickmatch");
    }

    [Screen("quick-match-nations")]
    static void ShowQuickMatchNations(GameDriver game)
    {
        ShowQuickMatchTeams(game);
        game.Press("quickmatch_nations");
    }

    [Screen("quick-match-clubs")]
    static void ShowQuickMatchClubs(GameDriver game)
    {
        game.CurrentDevice = InputDevice.Gamepad;
        ShowQuickMatchTeams(game);
        game.Press("quickmatch_clubs");
    }

    [Screen("quick-match-settings")]
    static void ShowQuickMatchSettings(GameDriver game)
    {
        ShowQuickMatchTeams(game);
        game.Press("label_continue");
    }

    [Screen("quit-question")]
    static void ShowQuitQuestion(GameDriver game)
    {
        ShowHome(game);
        game.PressKey(Key.Escape);
        game.WaitFor("label_yes");
    }

    [Screen("not-enough-coins")]
    static void ShowNotEnoughCoins(GameDriver game)
    {
        ShowHome(game);
        game.Press("home_shop");
        game.Press("Aurora");
    }

    [Screen("not-enough-energy")]
    static void ShowNotEnoughEnergy(GameDriver game)
    {
        Energy.Instance.UpdateByValue(-Energy.Instance.EnergyCount);
        SavedGames.WriteCareerUpTo(2);
        game.OpenCareer();
        game.SelectCareerStop(2);
        game.Press("pratcise_play");
    }
}
