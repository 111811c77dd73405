namespace Strikora.Progression;

/// <summary>A quest whose progress a match updates without saving it.</summary>
public readonly struct DailyQuestWrapper(DailyQuestProgressItem item)
{
    public int QuestID => item.Id;
    public bool IsCompleted => item.Completed;

    /// <summary>
    /// Updates the quest and returns whether the event counted. The distance quest counts all the time, so it returns true
    /// only when it is completed.
    /// </summary>
    public bool UpdateQuest(int first, int second, float value) =>
        QuestID == Core.QuestDistance
            ? item.AddProgress(value) && item.Completed
            : item.MatchesTask(first, second) && item.Count();
}
