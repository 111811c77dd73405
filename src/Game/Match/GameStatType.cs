namespace Strikora.Match;

/// <summary>What the match counts of the players' deeds. Aut is a throw-in.</summary>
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
