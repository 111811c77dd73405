using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>The buttons that season, tournament and their team hub share.</summary>
static class FixtureButtons
{
    /// <summary>Plays the next match.</summary>
    public static PlayButton AddPlayButton(this Element parent, Place place, Colour colour)
    {
        var button = parent.Add(new PlayButton(place, colour, Core.MatchEnergyCost) { Shines = true });
        button.Clicked += parent.ToWindow((FixtureScreen screen) => screen.PlayClicked());
        return ScreenCanvas.OwnerOf(parent).Localize(button, "pratcise_play");
    }

    public static Button AddStartOverButton(this Element parent, Place place) =>
        parent.AddButton(
            place,
            "label_startnew",
            ButtonStyle.Small.With("repeat"),
            (FixtureScreen screen) => screen.StartNewClicked()
        );

    /// <summary>Explains the columns of a table.</summary>
    public static Button AddHelpButton(this Element parent, Place place, HelpWindowContext table) =>
        parent.AddIconButton(
            place,
            "help",
            iconSize: 36,
            parent.ToWindow((FixtureScreen screen) => screen.ShowHelpWindow(table))
        );
}
