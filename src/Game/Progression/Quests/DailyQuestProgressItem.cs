namespace Strikora.Progression;

/// <summary>One of the day's quests.</summary>
[Saved]
public sealed class DailyQuestProgressItem(int id, int maxProgress, int difficulty, int variableOne, int variableTwo)
{
    DailyQuestProgressItem()
        : this(0, 0, 0, 0, 0) { }

    public int Id { get; set; } = id;
    public int CurrentProgress { get; set; }

    /// <summary>The exact count of a quest that counts in fractions; <see cref="CurrentProgress"/> is its whole part.</summary>
    public float CurrentProgressF { get; set; }
    public int MaxProgress { get; set; } = maxProgress;
    public bool Completed { get; set; }
    bool claimed;
    bool seen;
    public int Difficulty { get; set; } = difficulty;

    /// <summary>What exactly is asked for: a mode, a weather, a team, a number of goals.</summary>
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

    /// <summary>Whether an event is the one that this quest asks for.</summary>
    public bool Suits(int first, int second) =>
        Id switch
        {
            Core.QuestMaxNode or Core.QuestEditPlayers => first == VariableOne,
            Core.QuestQuickMatchGame => first == VariableOne && second == VariableTwo,
            Core.QuestSingleMatchGoals => first >= VariableOne && second == VariableTwo,
            _ => true,
        };

    /// <summary>False when it was complete before.</summary>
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

    public bool CountF(float value)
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
