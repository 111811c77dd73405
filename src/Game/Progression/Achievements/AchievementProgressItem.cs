namespace Strikora.Progression;

/// <summary>
/// Saved progress of an achievement: its count, and the counts up to which rewards were claimed and the player was notified.
/// </summary>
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

    /// <summary>
    /// Exact progress of an achievement that counts fractions. <see cref="CurrentProgress"/> is its whole part.
    /// </summary>
    public float FCurrentProgress { get; set; }

    /// <summary>
    /// Marks rewards as claimed up to a count; a negative count stands for all. Returns false if everything was claimed
    /// before.
    /// </summary>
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
    /// Lowers the progress after a broken streak, but never below the claimed count. Without this limit, a reward could
    /// be claimed twice.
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

    /// <summary>
    /// Adapts loaded progress to this version of the game, whose stages may require more or less. Completed
    /// achievements stay complete, and claimed rewards stay claimed.
    /// </summary>
    internal void AdaptToDefinition(AchievementDefinition def)
    {
        int end = def.GetValue(def.MaxStage, total: true);
        Completed |= CurrentProgress >= end;
        if (Completed)
        {
            CurrentProgress = end;
        }
        ClaimedProgress = def.ConvertClaimedCount(ClaimedProgress);
    }

    /// <summary>Adds 1 to the progress. Returns whether this completed a stage.</summary>
    internal bool Count(AchievementDefinition def)
    {
        if (Completed)
        {
            return false;
        }
        CurrentProgress++;
        return CheckStageCompleted(def);
    }

    /// <summary>Adds a fractional value to the progress. Returns whether this completed a stage.</summary>
    internal bool AddProgress(AchievementDefinition def, float value)
    {
        if (Completed)
        {
            return false;
        }
        FCurrentProgress += value;
        int before = CurrentProgress;
        CurrentProgress = (int)FCurrentProgress;
        return CurrentProgress != before && CheckStageCompleted(def);
    }

    bool CheckStageCompleted(AchievementDefinition def)
    {
        // A large value can raise the progress beyond the end of the last stage. The achievement is complete then, too.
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
