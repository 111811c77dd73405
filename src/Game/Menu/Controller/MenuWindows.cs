namespace Strikora.Menu;

/// <summary>
/// The menu's screens. Each of them needs the <see cref="MainMenu"/>, so the menu receives them after they are built.
/// </summary>
public sealed class MenuWindows
{
    public required TopLeftMenu topLeftMenu;
    public required MainMenuButtonsWindow mainButtonsWindow;
    public required Settings settingsWindow;
    public required MenuWindow helpWindow;
    public required MenuWindow gamemodesWindow;
    public required TeamSelection selectTeamWindow;
    public required MenuWindow shopWindow;
    public required MenuWindow achievementsWindow;
    public required MenuWindow teamCustomizationWindow;
    public required MenuWindow dailyQuestsWindow;
    public required ChooseKitWindow chooseKitWindow;
    public required CupFinished cupFinishedWindow;
}
