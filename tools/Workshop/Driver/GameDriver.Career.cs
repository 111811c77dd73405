using Strikora.CareerScreens;

namespace Strikora.Workshop;

// Navigation through the career's screens.
partial class GameDriver
{
    public Career Career => World.Find<Career>() ?? throw CreateFailure("The career is not open.");

    /// <summary>Opens the menu, and from there the map of the career.</summary>
    public void OpenCareer()
    {
        OpenMenu();
        Press("label_career");
        WaitUntil(() => !Menu.gamemodesWindow.BlockInput);
        Press("gamemode_basics");
        WaitForMenu();
        WaitFor("focus");
    }

    /// <summary>
    /// Selects a stop on the career's map, and so opens the stop's panel. Does nothing if the stop is already selected.
    /// </summary>
    public void SelectCareerStop(int id)
    {
        WaitForMenu();
        var stop = Career.nodes.First(node => node.Id == id);
        if (stop.Selected)
        {
            return;
        }
        if (Career.Parts.Panel.IsOpen)
        {
            GoBack();
        }
        Press(stop);
    }

    /// <summary>Claims a trophy, from the claim button on the map to the reward screen's button to continue.</summary>
    public void ClaimTrophy()
    {
        Press("mainmenu_reward_claim");
        WaitFor("tap_continue");
        Tap();
        WaitFor("label_continue");
        WaitForAnimations();
    }
}
