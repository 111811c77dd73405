namespace Strikora.Progression;

/// <summary>Position of a node in the grid of a map.</summary>
public sealed record MapPlace(int Id, int Column, int Row);
