using Strikora.CareerScreens;

namespace Strikora.Workshop;

// Ways through the career's screens.
partial class GameDriver
{
    public Career Career => World.Find<Career>() ?? throw Failure("The career is not open.");

    /// <summary>From the home screen to the map of the basics.</summary>
    public void OpenCareer()
    {
        OpenMenu();
        Press("label_career");
        Await(() => !Menu.gamemodesWindow.BlockInput);
        Press("gamemode_basics");
        AwaitMenu();
        Until("focus");
    }

    /// <summary>Opens the career's panel on a stop, unless it is open there already.</summary>
    public void PressStop(int id)
    {
        AwaitMenu();
        var stop = Career.nodes.First(node => node.Id == id);
        if (stop.Selected)
        {
            return;
        }
        if (Career.Parts.Panel.IsOpen)
        {
            Back();
        }
        Press(stop);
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
