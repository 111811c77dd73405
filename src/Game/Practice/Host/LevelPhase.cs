namespace Strikora.Practice;

/// <summary>The phases of a level's run. A pause or an open hint doesn't change the phase.</summary>
public enum LevelPhase
{
    Loading,

    /// <summary>The description is shown; a tap starts the first attempt.</summary>
    Description,
    Playing,

    /// <summary>A banner is shown; a tap starts the next attempt.</summary>
    BetweenAttempts,

    /// <summary>The last banner is shown; the result follows by itself or at a tap.</summary>
    Over,
    Result,
}
