using Engine.Drawing;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>The choice of a club. Once one is chosen the plate turns dark and gets its badge.</summary>
public sealed class LoCTeamNode(Colour colour) : CupTeamNode(colour, MarkStyle.LoC)
{
    protected override bool IsRepeatable => State == NodeState.Done;

    protected override (Colour Fill, Colour Edge, float EdgeWidth) Plate =>
        State == NodeState.Done ? base.Plate with { Fill = Colours.Royal } : base.Plate;
}
