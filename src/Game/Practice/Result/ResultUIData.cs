namespace Strikora.Practice;

/// <summary>The figures of a run, for the result and the pause. In a timed challenge the time is what is left.</summary>
public readonly record struct ResultUIData(
    bool doubleRewards,
    int score,
    float time,
    int objectives,
    int attempts,
    int allObjectives,
    int allAttempts
);
