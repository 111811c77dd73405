using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>
/// Shows how a competition ended for the player: the position in the table, the round reached, or the title.
/// </summary>
public sealed class FinalStandingPanel
{
    public required Element panel;
    public required Label title;
    public required Image logo;
    public required Label finalPos;
    public required Label position;

    /// <summary>Picture of the won cup. It replaces the position.</summary>
    public required PhotographImage cupPicture;

    /// <summary>Font size of a position number. The name of a round is written at half this size.</summary>
    public required float PositionFontSize { get; init; }

    public void Show(CompetitionResult? result, TeamDefinition? team)
    {
        panel.Shown = result != null;
        if (result == null)
        {
            return;
        }
        title.Text = result.Title;
        logo.Sprite = team?.Badge;
        finalPos.Text = result.ResultText;
        position.Text = result.Position;
        position.Paragraph.FontSize = result.HasNumericPosition ? PositionFontSize : PositionFontSize / 2;
        cupPicture.Shown = result.Cup != null;
        if (result.Cup is { } won)
        {
            cupPicture.Photograph = Photographs.NameOf(won, locked: false);
        }
    }
}
