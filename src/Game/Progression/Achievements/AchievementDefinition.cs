using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>
/// An achievement in stages. Its progress is one running count; a stage is reached when the count lands on the sum of
/// all amounts up to it.
/// </summary>
public sealed class AchievementDefinition : AchievementBaseDefinition
{
    /// <summary>The key of a text that takes the stage's amount for {0}.</summary>
    [JsonPropertyName("description")]
    public string LocKey { get; init; } = "";
    public bool IsLocalized { get; set; }

    /// <summary>Coins for each stage.</summary>
    public int[] RewardValues { get; init; } = [];

    /// <summary>What each stage takes by itself.</summary>
    public int[] Values { get; init; } = [];

    /// <summary>What the stages took in earlier versions of the game, so that what was paid then is known.</summary>
    public int[] FormerValues { get; init; } = [];
    public string Icon { get; init; } = "";

    public string LocalizedDescription =>
        !IsLocalized ? Name.ToUpperInvariant()
        : LocKey == "" ? ""
        : Loc.Get(LocKey);

    /// <summary>What a stage of this amount asks for.</summary>
    public string Describe(int amount) =>
        IsLocalized ? Loc.Counted(LocKey, ShownAmount(amount)) : Name.ToUpperInvariant();

    /// <summary>Distance is counted in metres and shown in kilometres.</summary>
    public int ShownAmount(int amount) => Id == Core.AchievementGeneralDistanceId ? amount / 1000 : amount;

    public int TotalStages => Values.Length;
    public int MaxStage => Math.Max(0, TotalStages - 1);
    public int TotalRewardValues => RewardValues.Length;

    public int GetRewardValue(int stage) => RewardValues.ElementAtOrDefault(stage);

    /// <summary>A stage's own amount or, with <paramref name="total"/>, the count at which it ends.</summary>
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

    /// <summary>The count as it is now for a player who was paid up to it by the former amounts.</summary>
    public int Converted(int claimed)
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

    /// <summary>The stage that a count is in; one that ends a stage still belongs to it. 0 beyond the last.</summary>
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

    /// <summary>The count within its stage.</summary>
    public int StageProgressByValue(int count)
    {
        for (int stage = 0; stage < MaxStage && count > Values[stage]; stage++)
        {
            count -= Values[stage];
        }
        return count;
    }

    /// <summary>The next stage to be paid, given the count up to which rewards were claimed.</summary>
    public int NextClaim(int claimed) => claimed == 0 ? 0 : StageByValue(claimed) + 1;

    /// <summary>Whether a stage was reached that is still to be paid.</summary>
    public bool IsClaimable(int claimed, int current) =>
        NextClaim(claimed) is var stage
        && stage < TotalStages
        && current > claimed
        && current >= GetValue(stage, total: true);
}
