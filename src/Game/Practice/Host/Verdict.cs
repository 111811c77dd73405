namespace Strikora.Practice;

/// <summary>What a level's report means for the attempt and the run.</summary>
public enum Verdict
{
    /// <summary>A checkpoint was passed; the attempt goes on.</summary>
    PlayOn,
    NextAttempt,
    Won,
    Lost,
}
