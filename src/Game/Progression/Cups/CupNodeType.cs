namespace Strikora.Progression;

public enum CupNodeType
{
    Unknown,

    /// <summary>A challenge level with stars.</summary>
    NormalMode,

    /// <summary>The choice of a team.</summary>
    Interactive,

    /// <summary>The qualification for the matches, which the player passes with enough stars.</summary>
    QualifyFinal,
    GroupMatch,
    PlayoffMatch,
    Trophy,
}
