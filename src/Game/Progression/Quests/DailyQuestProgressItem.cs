namespace Strikora.Progression;

/// <summary>Saved progress of one of the day's quests.</summary>
[Saved]
public sealed class DailyQuestProgressItem(int id, int maxProgress, int difficulty, int variableOne, int variableTwo)
{
    DailyQuestProgressItem()
        : this(0, 0, 0, 0, 0) { }

    public int Id { get; set; } = id;
    public int CurrentProgress { get; set; }

    /// <summary>Exact progress of a quest that counts fractions. <see cref="CurrentProgress"/> is its whole part.</summary>
    public float CurrentProgressF { get; set; }
    public int MaxProgress { get; set; } = maxProgress;
    public bool Completed { get; set; }
    bool claimed;
    bool seen;
    public int Difficulty { get; set; } = difficulty;

    /// <summary>
    /// Details of the task, such as a mode, a kind of weather, a team or a number of goals. The quest's id decides what
    /// they mean.
    /// </summary>
    public int VariableOne { get; set; } = variableOne;
    public int VariableTwo { get; set; } = variableTwo;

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

    /// <summary>Whether an action of the player, described by two numbers, counts towards this quest.</summary>
    public bool MatchesTask(int first, int second) =>
        Id switch
        {
            Core.QuestMaxNode or Core.QuestEditPlayers => first == VariableOne,
            Core.QuestQuickMatchGame => first == VariableOne && second == VariableTwo,
            Core.QuestSingleMatchGoals => first >= VariableOne && second == VariableTwo,
            _ => true,
        };

    /// <summary>Adds 1 to the progress. Returns false if the quest was completed before.</summary>
    public bool Count()
    {
        if (Completed)
        {
            return false;
        }
        CurrentProgress++;
        Completed = CurrentProgress >= MaxProgress;
        return true;
    }

    public bool AddProgress(float value)
    {
        if (Completed)
        {
            return false;
        }
        CurrentProgressF += value;
        CurrentProgress = (int)CurrentProgressF;
        Completed = CurrentProgress >= MaxProgress;
        return true;
    }
}
