namespace Strikora.Progression;

/// <summary>Where a cup level takes its texts from.</summary>
public enum LevelSourceType
{
    None = 0,
    Basics = 1,
    DailyChallenge = 2,
}
