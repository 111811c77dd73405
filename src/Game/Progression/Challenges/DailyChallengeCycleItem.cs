namespace Strikora.Progression;

/// <summary>A round of the cycle.</summary>
[Saved]
public sealed class DailyChallengeCycleItem(int levelId) : BaseCareerProgressItem(levelId)
{
    DailyChallengeCycleItem()
        : this(0) { }

    /// <summary>The best reward earned here, doubled in a cycle that pays double; 0 until first played.</summary>
    public int MaxScore { get; private set; }

    public void SetScore(int score) => MaxScore = score;
}
