namespace Strikora.Practice;

/// <summary>How hard a practice is, by the stars that ordinary players earn there.</summary>
public enum PratciseDifficulty
{
    Easy,
    Medium,
    Hard,
}
