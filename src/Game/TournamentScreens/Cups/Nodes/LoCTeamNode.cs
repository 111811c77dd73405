using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.TournamentScreens;

/// <summary>
/// The node where the player chooses a club for the league of champions. Afterwards the disc is dark and has a badge.
/// </summary>
public sealed class LoCTeamNode(Colour colour) : CupTeamNode(colour, NodeHighlightStyle.LoC)
{
    protected override bool CanChangeTeam => State == NodeState.Done;

    protected override (Colour Fill, Colour Edge, float EdgeWidth) DiscStyle =>
        State == NodeState.Done ? base.DiscStyle with { Fill = Colours.RoyalBlue } : base.DiscStyle;
}
