namespace Strikora.Match;

/// <summary>
/// Flags that distinguish the phases within one <see cref="GameState"/>. <see cref="PhaseTable"/> lists which of them
/// may be set together.
/// </summary>
[Flags]
public enum PhaseFlags
{
    None = 0,

    /// <summary>The ball is in play.</summary>
    Playing = 1 << 0,

    /// <summary>Play waits for the user's tap, or until a goalkeeper kicks the ball without the user's help.</summary>
    WaitingForTap = 1 << 1,

    /// <summary>From the kick-off whistle to the first pass.</summary>
    LockedByKickoff = 1 << 2,

    /// <summary>The wipe is closing. Once it covers the screen, the next update places the players.</summary>
    WaitingForWipe = 1 << 3,
    WipeClosed = 1 << 4,

    /// <summary>From the goal until both teams are in position for the kick-off.</summary>
    Goal = 1 << 5,

    /// <summary>
    /// The scorer celebrates, until the banner with the scorer's name appears. In a shoot-out, the winners celebrate.
    /// </summary>
    Celebration = 1 << 6,

    /// <summary>Both teams are in position for the kick-off after a goal.</summary>
    AfterGoal = 1 << 7,
    GoalKick = 1 << 8,
    KeeperHasBall = 1 << 9,
    ThrowIn = 1 << 10,

    /// <summary>The taker of a corner, throw-in or penalty is in position and may kick or throw.</summary>
    TakerCanKick = 1 << 11,

    /// <summary>The computer's player waits a moment before a corner, throw-in or penalty.</summary>
    WaitingForComputer = 1 << 12,
    Penalties = 1 << 13,

    /// <summary>A penalty was saved. The next penalty waits until the goalkeeper is standing again.</summary>
    WaitingForKeeper = 1 << 14,

    /// <summary>A penalty was missed or saved, and the players react to that.</summary>
    PenaltyFailed = 1 << 15,

    /// <summary>From the final whistle of a half or a shoot-out to the result.</summary>
    AfterFinalWhistle = 1 << 16,

    /// <summary>The winners lift the trophy, until the user taps to see the result.</summary>
    TrophyCelebration = 1 << 17,
}
