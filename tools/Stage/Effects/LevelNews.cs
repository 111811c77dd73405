using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>The last report of the open level, for whoever compares it with what the player sees.</summary>
sealed class LevelNews
{
    PratciseGame? level;

    public bool WasSuccess { get; private set; }

    /// <summary>None before the first report.</summary>
    public Verdict? Verdict { get; private set; }

    /// <summary>The open level; none outside the practice scene.</summary>
    public PratciseGame? Level
    {
        get
        {
            if (PratciseGame.Instance != level)
            {
                level = PratciseGame.Instance;
                Verdict = null;
                level?.Judged += Note;
            }
            return level;
        }
    }

    void Note(bool success, Verdict verdict)
    {
        WasSuccess = success;
        Verdict = verdict;
    }
}
