namespace Strikora.Progression;

/// <summary>How hard a practice is, judged by the number of stars that ordinary players earn.</summary>
public enum PratciseDifficulty
{
    Easy,
    Medium,
    Hard,
}
