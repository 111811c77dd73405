namespace Strikora.Match;

/// <summary>The half of the pitch that a team defends. <c>Left</c> is the half with negative x.</summary>
public enum FieldSide
{
    Left = 0,
    Right = 1,
}
