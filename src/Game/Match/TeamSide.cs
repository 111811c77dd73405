namespace Strikora.Match;

/// <summary>Whether a team plays at home or away. The home team is always the first team of the match.</summary>
public enum TeamSide
{
    Home = 0,
    Away = 1,
}
