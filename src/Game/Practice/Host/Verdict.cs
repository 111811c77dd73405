namespace Strikora.Practice;

/// <summary>The consequence of a level's report for the attempt and the run.</summary>
public enum Verdict
{
    /// <summary>A checkpoint was passed; the attempt goes on.</summary>
    ContinueAttempt,
    NextAttempt,
    Won,
    Lost,
}
