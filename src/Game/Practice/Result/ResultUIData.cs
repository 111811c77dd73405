namespace Strikora.Practice;

/// <summary>
/// The counters of a run, for the result and the pause. In a timed challenge, the time is the remaining seconds.
/// </summary>
public readonly record struct ResultUIData(
    bool doubleRewards,
    int score,
    float time,
    int objectives,
    int attempts,
    int allObjectives,
    int allAttempts
);
