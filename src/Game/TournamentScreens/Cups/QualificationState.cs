namespace Strikora.TournamentScreens;

/// <summary>Whether the player has qualified for a cup's matches and, if not, what is missing.</summary>
public enum QualificationState
{
    TooFewStars,

    /// <summary>The player has enough stars, but hasn't won all levels yet.</summary>
    LevelsLeft,
    Qualified,
}
