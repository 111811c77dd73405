using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

/// <summary>The daily quests as they stand in their save file.</summary>
[Saved]
public sealed class DailyQuestsProgressSave
{
    public const int NumQuests = 3;

    Dictionary<int, DailyQuestProgressItem> progress = [];
    Dictionary<int, DailyQuestRewardProgressItem> rewardProgress = [];

    [NonSerialized]
    DayTimer timer = new(Core.DailyQuestTimeoutKey, longestDay: 25);

    /// <summary>Today's, the easiest first, and then those of earlier days that were finished and not yet claimed.</summary>
    public IEnumerable<DailyQuestProgressItem> AvailableQuests => progress.Values;

    /// <summary>One for each difficulty: today's, unless an earlier one still waits to be claimed.</summary>
    public IEnumerable<DailyQuestProgressItem> ShownQuests =>
        AvailableQuests
            .GroupBy(quest => quest.Difficulty)
            .Select(same => same.Skip(1).FirstOrDefault(earlier => !earlier.IsClaimed) ?? same.First());

    public bool GetItem(int index, [NotNullWhen(true)] out DailyQuestProgressItem? item) =>
        progress.TryGetValue(index, out item);

    public IEnumerable<int> GetPreviousIds() => progress.Where(q => q.Key < NumQuests).Select(q => q.Value.Id);

    public void Clear() => progress.Clear();

    /// <summary>Puts a quest in a free place. One that stands there already only takes over whether it is completed.</summary>
    public void AddItem(int index, DailyQuestProgressItem item)
    {
        if (progress.TryGetValue(index, out var there))
        {
            there.Completed = item.Completed;
        }
        else
        {
            progress[index] = item;
        }
    }

    /// <summary>False where there is no quest to replace.</summary>
    public bool ReplaceItem(int index, DailyQuestProgressItem item)
    {
        if (!progress.ContainsKey(index))
        {
            return false;
        }
        progress[index] = item;
        return true;
    }

    /// <summary>The steps in the order of the track.</summary>
    public IEnumerable<DailyQuestRewardProgressItem> AllRewards => rewardProgress.Values;
    public int GetRewardsCount => rewardProgress.Count;

    public bool GetRewardItem(int index, [NotNullWhen(true)] out DailyQuestRewardProgressItem? item) =>
        rewardProgress.TryGetValue(index, out item);

    /// <summary>The step that fills now, or waits to be claimed.</summary>
    public bool GetActiveRewardItem([NotNullWhen(true)] out DailyQuestRewardProgressItem? item) =>
        (item = AllRewards.FirstOrDefault(r => !r.IsClaimed || !r.Completed)) != null;

    /// <summary>Adds the steps that are new in the data.</summary>
    public bool CreateRewards()
    {
        int before = rewardProgress.Count;
        foreach (var def in Database.DailyQuests?.AllRewards ?? [])
        {
            rewardProgress.TryAdd(def.Id, new(def.Id, def.Type, def.Quests, def.KitId));
        }
        return rewardProgress.Count > before;
    }

    public DateTime Timeout => timer.End;

    /// <summary>The next midnight where the player lives.</summary>
    public DateTime NewCycleTimeout
    {
        get
        {
            var midnight = Clock.Now.Date.AddDays(1);
            return DateTime.SpecifyKind(midnight - Clock.Zone.GetUtcOffset(midnight), DateTimeKind.Utc);
        }
    }

    public void ResetTimeout() => timer.End = NewCycleTimeout;

    /// <summary>False when the clock was set back: the end has moved closer and is to be stored.</summary>
    public bool ValidTimeSpan(out TimeSpan timeLeft) => timer.IsValid(out timeLeft);

    public bool UpdateCycleTimeout(string text) => timer.Read(text);

    internal bool LoadTimeout() => timer.Load();

    internal void SaveTimeout() => timer.Save();
}
