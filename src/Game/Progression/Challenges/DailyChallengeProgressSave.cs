namespace Strikora.Progression;

/// <summary>The daily challenges as they stand in their save file.</summary>
[Saved]
public sealed class DailyChallengeProgressSave
{
    const double CycleTimeoutMinutes = 1440;

    public DailyChallengeCycle? Cycle { get; private set; }
    public DailyChallengeProgressLadder? Ladder { get; private set; }

    /// <summary>Empty until the player has entered one.</summary>
    public string PlayerName { get; private set; } = "";

    [NonSerialized]
    DayTimer timer = new(Core.DailyChallengeCycleTimeoutKey);
    public int CycleNum { get; private set; }
    public bool DoubleRewards { get; private set; }

    public DateTime CycleTimeout => timer.End;
    public DateTime NewCycleTimeout => Clock.UtcNow.AddMinutes(CycleTimeoutMinutes);

    public void SetName(string name) => PlayerName = name;

    public void CreateCycle(int numItems, bool doubleRewards)
    {
        Cycle = new(numItems);
        DoubleRewards = doubleRewards;
        CycleNum++;
        ResetTimeout();
    }

    /// <summary>Empties a ladder of this size and keeps its division; any other gives way to a new one at the bottom.</summary>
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

    public void ResetTimeout() => timer.End = NewCycleTimeout;

    /// <summary>False when the clock was set back: the end has moved closer and is to be stored.</summary>
    public bool ValidTimeSpan(out TimeSpan timeLeft) => timer.IsValid(out timeLeft);

    public bool UpdateCycleTimeout(string text) => timer.Read(text);

    internal bool LoadTimeout() => timer.Load();

    internal void SaveTimeout() => timer.Save();
}
