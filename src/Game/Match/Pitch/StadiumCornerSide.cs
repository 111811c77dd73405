namespace Strikora.Match;

/// <summary>Which corner flag of a half: Top is at larger z.</summary>
public enum StadiumCornerSide
{
    Bottom = 0,
    Top = 1,
}
