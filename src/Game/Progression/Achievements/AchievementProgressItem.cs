namespace Strikora.Progression;

/// <summary>How far an achievement has come, and up to where it was paid and shown.</summary>
[Saved]
public sealed class AchievementProgressItem(int id)
{
    public AchievementProgressItem()
        : this(0) { }

    public int Id { get; set; } = id;
    public int StagesToClaim { get; private set; }
    public bool Completed { get; set; }
    public int CurrentStage { get; private set; }
    public int CurrentProgress { get; set; }
    public int ClaimedProgress { get; private set; }
    public int SeenProgress { get; private set; }

    /// <summary>Of an achievement that counts in fractions; <see cref="CurrentProgress"/> is its whole part.</summary>
    public float FCurrentProgress { get; set; }

    /// <summary>Pays up to a count, or all with a negative one. False when all was paid.</summary>
    public bool ClaimProgress(int claimed)
    {
        if (CurrentProgress == ClaimedProgress)
        {
            return false;
        }
        ClaimedProgress = claimed < 0 ? CurrentProgress : claimed;
        return true;
    }

    public bool UnclaimProgress()
    {
        if (ClaimedProgress <= 0)
        {
            return false;
        }
        ClaimedProgress = 0;
        return true;
    }

    /// <summary>
    /// A streak broke: the count falls back, but never below what was paid, or that would be paid again.
    /// </summary>
    public bool ResetStageProgress(int target)
    {
        target = Math.Max(target, ClaimedProgress);
        if (target >= CurrentProgress)
        {
            return false;
        }
        CurrentProgress = target;
        FCurrentProgress = Math.Min(FCurrentProgress, target);
        return true;
    }

    public bool SetAsSeen()
    {
        if (SeenProgress == CurrentProgress)
        {
            return false;
        }
        SeenProgress = CurrentProgress;
        return true;
    }

    /// <summary>What was reached and paid stays so when a new version of the game asks for more or less.</summary>
    internal void Adapt(AchievementDefinition def)
    {
        int end = def.GetValue(def.MaxStage, total: true);
        Completed |= CurrentProgress >= end;
        if (Completed)
        {
            CurrentProgress = end;
        }
        ClaimedProgress = def.Converted(ClaimedProgress);
    }

    /// <summary>Counts a step. True when it reached a stage.</summary>
    internal bool Count(AchievementDefinition def)
    {
        if (Completed)
        {
            return false;
        }
        CurrentProgress++;
        return Reached(def);
    }

    /// <summary>Counts a part of a step.</summary>
    internal bool CountF(AchievementDefinition def, float value)
    {
        if (Completed)
        {
            return false;
        }
        FCurrentProgress += value;
        int before = CurrentProgress;
        CurrentProgress = (int)FCurrentProgress;
        return CurrentProgress != before && Reached(def);
    }

    bool Reached(AchievementDefinition def)
    {
        // A long step may jump over the end; without this the achievement could never be finished.
        int end = def.GetValue(def.MaxStage, total: true);
        if (CurrentProgress >= end)
        {
            CurrentProgress = end;
            Completed = true;
        }
        def.StageByValue(CurrentProgress, out bool complete);
        return complete;
    }
}
