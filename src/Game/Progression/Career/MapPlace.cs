namespace Strikora.Progression;

/// <summary>A stop's place in the grid of a map.</summary>
public sealed record MapPlace(int Id, int Column, int Row);
