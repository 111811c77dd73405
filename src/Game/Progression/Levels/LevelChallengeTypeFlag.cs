namespace Strikora.Progression;

/// <summary>The rules that a challenge level uses.</summary>
[Flags]
public enum LevelChallengeTypeFlag
{
    None = 0,
    Time = 1,
    Score = 2,
    Objectives = 4,
    Attempts = 8,
    Goals = 16,
}
