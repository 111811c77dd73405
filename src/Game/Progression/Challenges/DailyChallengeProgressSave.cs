namespace Strikora.Progression;

[Saved]
public sealed class DailyChallengeProgressSave
{
    const double CycleTimeoutMinutes = 1440;

    public DailyChallengeCycle? Cycle { get; private set; }
    public DailyChallengeProgressLadder? Ladder { get; private set; }

    /// <summary>The player's name on the ladder, or empty until it is entered.</summary>
    public string PlayerName { get; private set; } = "";

    [NonSerialized]
    DayTimer timer = new(Core.DailyChallengeCycleTimeoutKey);
    public int CycleNum { get; private set; }
    public bool DoubleRewards { get; private set; }

    public DateTime CycleTimeout => timer.EndTime;
    public DateTime NewCycleTimeout => Clock.UtcNow.AddMinutes(CycleTimeoutMinutes);

    public void SetName(string name) => PlayerName = name;

    public void CreateCycle(int numItems, bool doubleRewards)
    {
        Cycle = new(numItems);
        DoubleRewards = doubleRewards;
        CycleNum++;
        ResetTimeout();
    }

    /// <summary>
    /// Clears the ladder but keeps its division. If the number of players changes, creates a new ladder in the lowest
    /// division.
    /// </summary>
    public void CreateOrClearLadder(int numPlayers)
    {
        if (numPlayers > 0 && Ladder?.NumItems == numPlayers)
        {
            Ladder.Clear();
        }
        else
        {
            Ladder = new(numPlayers);
        }
    }

    public void ResetTimeout() => timer.EndTime = NewCycleTimeout;

    /// <summary>
    /// Gets the time left in the cycle. If the clock was set back, corrects the cycle's end and returns false. The caller
    /// then has to save the end.
    /// </summary>
    public bool ValidTimeSpan(out TimeSpan timeLeft) => timer.IsValid(out timeLeft);

    public bool UpdateCycleTimeout(string text) => timer.ParseEndTime(text);

    internal bool LoadCycleTimeout() => timer.Load();

    internal void SaveTimeout() => timer.Save();
}
