namespace Strikora.Progression;

/// <summary>A step of the reward track that claimed quests fill.</summary>
public sealed class DailyQuestRewardDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
    public DailyQuestRewardType Type { get; init; }

    /// <summary>Claimed quests that the step takes.</summary>
    public int Quests { get; init; }
    public int KitId { get; init; }
    public string Description { get; init; } = "";
    public bool IsLocalized { get; init; }

    public string LocalizedDescription =>
        !IsLocalized ? Name.ToUpperInvariant()
        : Description == "" ? ""
        : Loc.Get(Description);
}
