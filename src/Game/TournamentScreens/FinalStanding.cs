using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>How a competition ended for the player: a place, the round he reached, or the title.</summary>
public sealed class FinalStanding
{
    public required Element panel;
    public required Label title;
    public required Image logo;
    public required Label finalPos;
    public required Label position;

    /// <summary>In place of the position for the winner.</summary>
    public required PhotographImage cup;

    /// <summary>The type size of a place. Words get half of it.</summary>
    public required float PlaceSize { get; init; }

    public void Show(CompetitionResult? result, TeamDefinition? team)
    {
        panel.Shown = result != null;
        if (result == null)
        {
            return;
        }
        title.Text = result.Title;
        logo.Sprite = team?.Badge;
        finalPos.Text = result.FinalPos;
        position.Text = result.Position;
        position.Paragraph.Type = result.IsPlace ? PlaceSize : PlaceSize / 2;
        cup.Shown = result.Cup != null;
        if (result.Cup is { } won)
        {
            cup.Photograph = Photographs.NameOf(won, locked: false);
        }
    }
}
