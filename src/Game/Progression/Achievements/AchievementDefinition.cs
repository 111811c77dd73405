using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>
/// An achievement with one or more stages. The count goes on from stage to stage: a stage is complete when the count reaches
/// the sum of its own and all earlier <see cref="Values"/>.
/// </summary>
public sealed class AchievementDefinition : AchievementBaseDefinition
{
    /// <summary>Key of the description text, in which {0} stands for the value of the stage.</summary>
    [JsonPropertyName("description")]
    public string LocKey { get; init; } = "";
    public bool IsLocalized { get; set; }

    /// <summary>Reward in coins for each stage.</summary>
    public int[] RewardValues { get; init; } = [];

    /// <summary>Count that each stage requires on top of the stages before it.</summary>
    public int[] Values { get; init; } = [];

    /// <summary>
    /// The <see cref="Values"/> of earlier versions of the game, needed to convert the counts in their save files.
    /// </summary>
    public int[] FormerValues { get; init; } = [];
    public string Icon { get; init; } = "";

    public string LocalizedDescription =>
        !IsLocalized ? Name.ToUpperInvariant()
        : LocKey == "" ? ""
        : Loc.Get(LocKey);

    /// <summary>Returns the description of a stage that requires this amount.</summary>
    public string DescribeStage(int requiredAmount) =>
        IsLocalized ? Loc.GetForAmount(LocKey, DisplayedAmount(requiredAmount)) : Name.ToUpperInvariant();

    /// <summary>Converts an amount for display: distances are counted in metres but shown in kilometres.</summary>
    public int DisplayedAmount(int amount) => Id == Core.AchievementGeneralDistanceId ? amount / 1000 : amount;

    public int TotalStages => Values.Length;
    public int MaxStage => Math.Max(0, TotalStages - 1);
    public int TotalRewardValues => RewardValues.Length;

    public int GetRewardValue(int stage) => RewardValues.ElementAtOrDefault(stage);

    /// <summary>
    /// Returns the count that a stage requires by itself or, with <paramref name="total"/>, together with all stages
    /// before it.
    /// </summary>
    public int GetValue(int stage, bool total)
    {
        if (stage < 0 || stage >= TotalStages)
        {
            return 0;
        }
        int value = Values[stage];
        if (total)
        {
            for (int i = 0; i < stage; i++)
            {
                value += Values[i];
            }
        }
        return value;
    }

    /// <summary>
    /// Converts a claimed count from an earlier version of the game, in which the stages required the
    /// <see cref="FormerValues"/>.
    /// </summary>
    public int ConvertClaimedCount(int claimed)
    {
        int total = 0;
        for (int stage = 0; stage < FormerValues.Length; stage++)
        {
            total += FormerValues[stage];
            if (claimed == total)
            {
                return GetValue(stage, total: true);
            }
        }
        return claimed;
    }

    /// <summary>
    /// Returns the stage that a count has reached or just completed, or 0 if the count is beyond the last stage.
    /// </summary>
    public int StageByValue(int count)
    {
        for (int stage = 0; stage < TotalStages; stage++)
        {
            if (count <= GetValue(stage, total: true))
            {
                return stage;
            }
        }
        return 0;
    }

    public int StageByValue(int count, out bool complete)
    {
        int stage = StageByValue(count);
        complete = TotalStages > 0 && count == GetValue(stage, total: true);
        return stage;
    }

    /// <summary>Returns how far a count has come within its current stage.</summary>
    public int StageProgressByValue(int count)
    {
        for (int stage = 0; stage < MaxStage && count > Values[stage]; stage++)
        {
            count -= Values[stage];
        }
        return count;
    }

    /// <summary>Returns the first stage whose reward isn't claimed, given the claimed count.</summary>
    public int NextStageToClaim(int claimed) => claimed == 0 ? 0 : StageByValue(claimed) + 1;

    /// <summary>Whether the player has completed a stage whose reward isn't claimed.</summary>
    public bool IsClaimable(int claimed, int current) =>
        NextStageToClaim(claimed) is var stage
        && stage < TotalStages
        && current > claimed
        && current >= GetValue(stage, total: true);
}
