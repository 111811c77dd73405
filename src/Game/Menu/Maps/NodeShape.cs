namespace Strikora.Menu;

/// <summary>The shape of a map node: round for a level, a diamond for a reward or special stop.</summary>
public enum NodeShape
{
    Disc,
    Diamond,
}
