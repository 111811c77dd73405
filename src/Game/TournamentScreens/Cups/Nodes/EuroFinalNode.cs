namespace Strikora.TournamentScreens;

/// <summary>The gate between the Euro's levels and its matches: a bar of collected stars, without marks.</summary>
public sealed class EuroFinalNode(Colour colour) : StarBar(colour, fillEnd: colour);
