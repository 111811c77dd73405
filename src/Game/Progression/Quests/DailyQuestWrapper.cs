namespace Strikora.Progression;

/// <summary>A quest whose progress a match updates without saving it.</summary>
public readonly struct DailyQuestWrapper(DailyQuestProgressItem item)
{
    public int QuestID => item.Id;
    public bool IsCompleted => item.Completed;

    /// <summary>
    /// Updates the quest and returns whether the event counted. For the distance quest, which counts all the time, it
    /// returns true only when the quest is completed.
    /// </summary>
    public bool UpdateQuest(int first, int second, float value) =>
        QuestID == Core.QuestDistance
            ? item.AddValue(value) && item.Completed
            : item.MatchesTask(first, second) && item.Count();
}
