namespace Strikora.Progression;

/// <summary>Saved progress of a step of the reward track.</summary>
[Saved]
public sealed class DailyQuestRewardProgressItem(int id, DailyQuestRewardType type, int maxProgress, int kitId)
{
    DailyQuestRewardProgressItem()
        : this(0, DailyQuestRewardType.None, 0, 0) { }

    public int Id { get; set; } = id;

    /// <summary>Number of quests claimed for this step so far.</summary>
    public int CurrentProgress { get; set; }
    public int MaxProgress { get; set; } = maxProgress;
    public bool Completed { get; set; }
    bool claimed;
    bool seen;
    public int KitId { get; set; } = kitId;
    public DailyQuestRewardType Type { get; set; } = type;

    public bool IsClaimed
    {
        get => claimed;
        set => claimed = value;
    }
    public bool WasSeen
    {
        get => seen;
        set => seen = value;
    }
}
