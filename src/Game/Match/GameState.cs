namespace Strikora.Match;

/// <summary>The phase of a match.</summary>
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
