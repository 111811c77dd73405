namespace Strikora.Practice;

/// <summary>The set piece that a practice level is about.</summary>
public enum PratciseGameMode
{
    Unknown = 0,
    Normal = 1,
    Corner = 2,
    PenaltyAttacking = 3,
    PenaltyDefending = 4,
    FreeKick = 5,
}
