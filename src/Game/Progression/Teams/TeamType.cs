namespace Strikora.Progression;

/// <summary>Whether a team is a club or a national team. The data contains these numbers.</summary>
public enum TeamType
{
    Nation = 0,
    Club = 1,
}
