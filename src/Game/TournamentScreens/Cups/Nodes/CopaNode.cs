namespace Strikora.TournamentScreens;

/// <summary>A level of the Copa.</summary>
public sealed class CopaNode(Colour colour, string wonIcon) : CupLevelNode(colour, NodeHighlightStyle.Copa, wonIcon);
