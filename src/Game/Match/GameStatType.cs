namespace Strikora.Match;

/// <summary>The events that the match statistics count. Aut is a throw-in.</summary>
public enum GameStatType
{
    Unknown = 0,
    Pass = 1,
    Shot = 2,
    Tackle = 3,
    SlideTackle = 4,
    Distance = 5,
    TrickTackle = 6,
    Trick = 7,
    Aut = 8,
    Corner = 9,
}
