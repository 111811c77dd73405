namespace Strikora.Progression;

/// <summary>What a stop on a cup's map is, for all three cups.</summary>
public enum CupNodeType
{
    Unknown,

    /// <summary>A challenge level with stars.</summary>
    NormalMode,

    /// <summary>Where the player picks a team.</summary>
    Interactive,

    /// <summary>The gate that the stars open.</summary>
    QualifyFinal,
    GroupMatch,
    PlayoffMatch,
    Trophy,
}
