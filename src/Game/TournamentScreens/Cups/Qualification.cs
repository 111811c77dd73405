namespace Strikora.TournamentScreens;

/// <summary>How far the player is from a cup's matches.</summary>
public enum Qualification
{
    TooFewStars,

    /// <summary>Enough stars, but levels are left.</summary>
    NotFinished,
    Qualified,
}
