using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>The title, the home screen, the quick match and the menu's popups.</summary>
static class MenuScreens
{
    [Screen("title")]
    static void Title(GameDriver game)
    {
        Scenes.Load(GameScenes.First);
        game.Until("splash_tap");
    }

    [Screen("loading")]
    static void Loading(GameDriver game) => LoadingScreen.Build(shown: true).Rings.Show();

    [Screen("save-warning")]
    static void SaveWarning(GameDriver game)
    {
        Home(game);
        new SceneObject("Save warning").AddCanvas(SaveWarningLayout.Build());
    }

    [Screen("home-at-first")]
    static void HomeAtFirst(GameDriver game) => game.OpenMenu();

    [Screen("home")]
    static void Home(GameDriver game)
    {
        SavedGames.FinishCareer();
        game.OpenMenu();
    }

    [Screen("settings")]
    static void Settings(GameDriver game)
    {
        Home(game);
        game.Press("settings");
    }

    [Screen("help")]
    static void Help(GameDriver game)
    {
        Home(game);
        game.Press("help");
    }

    [Screen("modes-at-first")]
    static void ModesAtFirst(GameDriver game)
    {
        HomeAtFirst(game);
        game.Press("label_career");
        game.Await(() => game.Menu.gamemodesWindow is { BlockInput: false });
    }

    [Screen("modes")]
    static void Modes(GameDriver game)
    {
        Home(game);
        game.Press("label_career");
        game.Await(() => game.Menu.gamemodesWindow is { BlockInput: false });
    }

    [Screen("quick-match-teams")]
    static void QuickMatchTeams(GameDriver game)
    {
        Home(game);
        game.Press("menu_quickmatch");
    }

    [Screen("quick-match-nations")]
    static void QuickMatchNations(GameDriver game)
    {
        QuickMatchTeams(game);
        game.Press("quickmatch_nations");
    }

    [Screen("quick-match-clubs")]
    static void QuickMatchClubs(GameDriver game)
    {
        game.Means = InputMeans.Gamepad;
        QuickMatchTeams(game);
        game.Press("quickmatch_clubs");
    }

    [Screen("quick-match-settings")]
    static void QuickMatchSettings(GameDriver game)
    {
        QuickMatchTeams(game);
        game.Press("label_continue");
    }

    [Screen("quit-question")]
    static void QuitQuestion(GameDriver game)
    {
        Home(game);
        game.Strike(Key.Escape);
        game.Until("label_yes");
    }

    [Screen("not-enough-coins")]
    static void NotEnoughCoins(GameDriver game)
    {
        Home(game);
        game.Menu.Wallet.UseCoins(int.MaxValue, checkOnly: false);
    }

    [Screen("not-enough-energy")]
    static void NotEnoughEnergy(GameDriver game)
    {
        Energy.Instance.UpdateByValue(-Energy.Instance.EnergyCount);
        QuickMatchTeams(game);
        game.Menu.Wallet.UseEnergy(1, checkOnly: false);
    }
}
