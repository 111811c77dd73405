namespace Strikora.Practice;

/// <summary>Where a run of a level stands. A pause or an open hint does not change it.</summary>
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
