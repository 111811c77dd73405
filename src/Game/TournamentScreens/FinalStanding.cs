using Engine.Interface;

namespace Strikora.TournamentScreens;

/// <summary>How a competition ended for the player: a place, the round he reached, or the title.</summary>
public sealed class FinalStanding
{
    public required Element panel;
    public required Label title;
    public required Image logo;
    public required Label finalPos;
    public required Label position;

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
        position.Text = result.IsWon ? "1" : result.Position;
        position.Paragraph.Type = result.IsWon || result.IsPlace ? PlaceSize : PlaceSize / 2;
    }
}
