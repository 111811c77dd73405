namespace Strikora.Match;

/// <summary>The state of a match. <c>BrankarKickIn</c> is a goal kick that the user aims.</summary>
public enum GameState
{
    Unknown = 0,
    MatchPreview = 1,
    Kickoff = 2,
    Match = 3,
    PenaltyAttacking = 4,
    PenaltyDefending = 5,
    Corner = 6,
    FreeKick = 7,
    ThrowIn = 8,
    BrankarKickIn = 9,
}
