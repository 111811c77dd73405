namespace Strikora.Match;

/// <summary>The home side is always the match's first team.</summary>
public enum TeamSide
{
    Home = 0,
    Away = 1,
}
