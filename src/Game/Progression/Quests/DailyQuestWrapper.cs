namespace Strikora.Progression;

/// <summary>Updates the progress of a daily quest without saving it.</summary>
public readonly struct DailyQuestWrapper(DailyQuestProgressItem item)
{
    public int QuestID => item.Id;
    public bool IsCompleted => item.Completed;

    /// <summary>
    /// Updates the quest, and returns whether the change is worth saving. The distance quest changes all the time, so it is
    /// saved only when it is completed.
    /// </summary>
    public bool UpdateQuest(int first, int second, float value) =>
        QuestID == Core.QuestDistance
            ? item.AddProgress(value) && item.Completed
            : item.MatchesTask(first, second) && item.Count();
}
