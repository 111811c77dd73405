namespace Strikora.Match;

/// <summary>The half of the pitch a team defends; Left lies at the lower x.</summary>
public enum FieldSide
{
    Left = 0,
    Right = 1,
}
