using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>Buttons that the season, the tournament and their team hub share.</summary>
static class FixtureButtons
{
    public static PlayButton AddPlayButton(this Element parent, Place place, Colour colour)
    {
        var button = parent.Add(new PlayButton(place, colour, Core.MatchEnergyCost) { HasShine = true });
        button.Clicked += parent.MakeWindowAction((FixtureScreen screen) => screen.PlayClicked());
        return ScreenCanvas.OwnerOf(parent).Localize(button, "pratcise_play");
    }

    public static Button AddStartOverButton(this Element parent, Place place) =>
        parent.AddButton(
            place,
            "label_startnew",
            ButtonStyle.Small.WithIcon("repeat"),
            (FixtureScreen screen) => screen.StartNewClicked()
        );

    /// <summary>Adds the button that opens an explanation of a table's columns.</summary>
    public static Button AddHelpButton(this Element parent, Place place, HelpWindowContext table) =>
        parent.AddIconButton(
            place,
            "help",
            iconSize: 36,
            parent.MakeWindowAction((FixtureScreen screen) => screen.ShowHelpWindow(table))
        );
}
