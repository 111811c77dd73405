using Engine.Drawing;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>
/// The node where the player chooses a club for the league of champions. Afterwards the disc is dark and has a badge.
/// </summary>
public sealed class LoCTeamNode(Colour colour) : CupTeamNode(colour, MarkStyle.LoC)
{
    protected override bool IsRepeatable => State == NodeState.Done;

    protected override (Colour Fill, Colour Edge, float EdgeWidth) Plate =>
        State == NodeState.Done ? base.Plate with { Fill = Colours.Royal } : base.Plate;
}
