namespace Strikora.TournamentScreens;

/// <summary>The node on the Copa's map where the player chooses a team.</summary>
public sealed class CopaTeamNode(Colour colour) : CupTeamNode(colour, NodeHighlightStyle.Copa);
