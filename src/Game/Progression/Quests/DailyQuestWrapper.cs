namespace Strikora.Progression;

/// <summary>A quest as the match counts it: without saving.</summary>
public readonly struct DailyQuestWrapper(DailyQuestProgressItem item)
{
    public int QuestID => item.Id;
    public bool IsCompleted => item.Completed;

    /// <summary>True when it counted; of a run distance only when that completed the quest, because it counts all the time.</summary>
    public bool UpdateQuest(int first, int second, float value) =>
        QuestID == Core.QuestDistance
            ? item.CountF(value) && item.Completed
            : item.Suits(first, second) && item.Count();
}
