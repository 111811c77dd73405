namespace Strikora.Progression;

/// <summary>Position of a node in the grid of a map.</summary>
public sealed record MapGridPosition(int Id, int Column, int Row);
