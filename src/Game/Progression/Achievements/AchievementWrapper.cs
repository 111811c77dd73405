namespace Strikora.Progression;

/// <summary>An achievement together with its progress. The caller has to save changes.</summary>
public sealed class AchievementWrapper(AchievementDefinition def, AchievementProgressItem? item)
{
    public AchievementDefinition Def => def;
    public AchievementProgressItem? ProgressItem => item;

    /// <summary>Whether the player has completed a stage whose reward isn't claimed.</summary>
    public bool IsClaimable => item != null && def.IsClaimable(item.ClaimedProgress, item.CurrentProgress);

    /// <summary>Whether every stage is completed and its reward claimed.</summary>
    public bool IsDone => item is { Completed: true } && !IsClaimable;

    /// <summary>Adds 1 to the progress. Returns whether this completed a stage.</summary>
    public bool Update() => item?.Count(def) ?? false;

    /// <summary>Adds a fractional value to the progress. Returns whether this completed a stage.</summary>
    public bool UpdateF(float value) => item?.AddProgress(def, value) ?? false;

    /// <summary>
    /// Resets the achievement to the start of its current stage, after a streak was broken. If a stage has just been
    /// completed, the progress stays.
    /// </summary>
    public bool ResetStage()
    {
        if (item is not { Completed: false })
        {
            return false;
        }
        int stage = def.StageByValue(item.CurrentProgress, out bool reached);
        return !reached && item.ResetStageProgress(def.GetValue(stage - 1, total: true));
    }

    /// <summary>
    /// Marks the reward of the next completed stage as claimed. Returns false if there is none. The caller has to pay
    /// the reward.
    /// </summary>
    public bool Claim() =>
        item != null
        && def.IsClaimable(item.ClaimedProgress, item.CurrentProgress)
        && item.ClaimProgress(def.GetValue(def.NextStageToClaim(item.ClaimedProgress), total: true));

    public bool SetAsSeen() => item?.SetAsSeen() ?? false;
}
