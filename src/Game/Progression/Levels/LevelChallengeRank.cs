namespace Strikora.Progression;

public sealed class LevelChallengeRank
{
    /// <summary>Coins; 0 stands for the usual reward of this rank.</summary>
    public int Reward { get; init; }

    /// <summary>Seconds, points or attempts, as the level is judged.</summary>
    public int Threshold { get; init; }
}
