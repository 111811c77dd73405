namespace Strikora.Progression;

public sealed class LevelChallengeRank
{
    /// <summary>Points for this rank; 0 stands for the rank's default.</summary>
    public int Reward { get; init; }

    /// <summary>Seconds, points or attempts needed for this rank, depending on what the level counts.</summary>
    public int Threshold { get; init; }
}
