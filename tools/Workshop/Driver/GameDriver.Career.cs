namespace Strikora.Workshop;

// Ways through the career's screens.
partial class GameDriver
{
    /// <summary>From the home screen to the map of the basics.</summary>
    public void OpenCareer()
    {
        OpenMenu();
        Press("label_career");
        Await(() => !Menu.gamemodesWindow!.BlockInput);
        Press("gamemode_basics");
        AwaitMenu();
        Until("focus");
    }

    /// <summary>Presses a map's claim button and taps the dark trophy, up to where the reward screen offers to go on.</summary>
    public void RevealTrophy()
    {
        Press("mainmenu_reward_claim");
        Until("tap_continue");
        Tap();
        Until("label_continue");
        Settle();
    }
}
