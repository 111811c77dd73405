namespace Strikora.Progression;

/// <summary>A step of the reward track, as the data defines it. The player gets its reward for claiming quests.</summary>
public sealed class DailyQuestRewardDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
    public DailyQuestRewardType Type { get; init; }

    /// <summary>Number of quests that the player has to claim for this step.</summary>
    public int Quests { get; init; }
    public int KitId { get; init; }
    public string Description { get; init; } = "";
    public bool IsLocalized { get; init; }

    public string LocalizedDescription =>
        !IsLocalized ? Name.ToUpperInvariant()
        : Description == "" ? ""
        : Loc.Get(Description);
}
