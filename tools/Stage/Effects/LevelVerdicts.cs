using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>
/// Remembers how the last attempt at the open level was judged, so that watchers can compare the screen with it.
/// </summary>
sealed class LevelVerdicts
{
    PratciseGame? level;

    public bool WasAttemptSuccessful { get; private set; }

    /// <summary>The last verdict; null before the first one.</summary>
    public Verdict? Verdict { get; private set; }

    /// <summary>The open level; null outside the practice scene.</summary>
    public PratciseGame? Level
    {
        get
        {
            if (PratciseGame.Instance != level)
            {
                level = PratciseGame.Instance;
                Verdict = null;
                level?.ReportJudged += RememberVerdict;
            }
            return level;
        }
    }

    void RememberVerdict(bool success, Verdict verdict)
    {
        WasAttemptSuccessful = success;
        Verdict = verdict;
    }
}
