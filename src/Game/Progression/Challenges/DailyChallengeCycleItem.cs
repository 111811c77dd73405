namespace Strikora.Progression;

/// <summary>Saved progress of a round of the daily challenges.</summary>
[Saved]
public sealed class DailyChallengeCycleItem(int levelId) : BaseCareerProgressItem(levelId)
{
    DailyChallengeCycleItem()
        : this(0) { }

    /// <summary>
    /// Best score reached in the round, or 0 if it wasn't played. It is already doubled in a cycle with double rewards.
    /// </summary>
    public int MaxScore { get; private set; }

    public void SetScore(int score) => MaxScore = score;
}
