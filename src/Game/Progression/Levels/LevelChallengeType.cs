namespace Strikora.Progression;

/// <summary>What a challenge level is judged by.</summary>
public enum LevelChallengeType
{
    Unknown = 0,
    Time = 1,
    Score = 2,
    Attempts = 3,
}
