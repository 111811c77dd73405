namespace Strikora.Practice;

/// <summary>The set piece that is being played in a level, or normal play.</summary>
public enum PratciseGameMode
{
    Unknown = 0,
    Normal = 1,
    Corner = 2,
    PenaltyAttacking = 3,
    PenaltyDefending = 4,
    FreeKick = 5,
}
