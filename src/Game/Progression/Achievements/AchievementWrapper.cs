namespace Strikora.Progression;

/// <summary>Counts an achievement without saving. The caller saves when a stage was reached.</summary>
public sealed class AchievementWrapper(AchievementDefinition def, AchievementProgressItem? item)
{
    public AchievementDefinition Def => def;
    public AchievementProgressItem? ProgressItem => item;

    /// <summary>A stage was reached that is still to be paid.</summary>
    public bool IsClaimable => item != null && def.IsClaimable(item.ClaimedProgress, item.CurrentProgress);

    /// <summary>Every stage was reached and paid.</summary>
    public bool IsDone => item is { Completed: true } && !IsClaimable;

    /// <summary>Counts a step. True when it reached a stage.</summary>
    public bool Update() => item?.Count(def) ?? false;

    /// <summary>Counts a part of a step.</summary>
    public bool UpdateF(float value) => item?.CountF(def, value) ?? false;

    /// <summary>A streak broke: back to the start of the stage. A stage that was reached stays, paid or not.</summary>
    public bool ResetStage()
    {
        if (item is not { Completed: false })
        {
            return false;
        }
        int stage = def.StageByValue(item.CurrentProgress, out bool reached);
        return !reached && item.ResetStageProgress(def.GetValue(stage - 1, total: true));
    }

    /// <summary>Marks the next stage as paid, if one was reached. The caller pays it.</summary>
    public bool Claim() =>
        item != null
        && def.IsClaimable(item.ClaimedProgress, item.CurrentProgress)
        && item.ClaimProgress(def.GetValue(def.NextClaim(item.ClaimedProgress), total: true));

    public bool SetAsSeen() => item?.SetAsSeen() ?? false;
}
