namespace Strikora.Match;

/// <summary>What tells the phases of one <see cref="GameState"/> apart. <see cref="PhaseTable"/> lists which may be set together.</summary>
[Flags]
public enum PhaseFlags
{
    None = 0,

    /// <summary>The ball is in play.</summary>
    Playing = 1 << 0,

    /// <summary>Play goes on with a tap, or when a goalkeeper whom nobody steers has waited long enough.</summary>
    WaitingForTap = 1 << 1,

    /// <summary>From the kick-off whistle to the first pass.</summary>
    LockedByKickoff = 1 << 2,

    /// <summary>The wipe is closing. Once it has peaked, the next update moves everybody behind it.</summary>
    WaitingForWipe = 1 << 3,
    WipePeaked = 1 << 4,

    /// <summary>From the ball in the net until the teams stand for the kick-off.</summary>
    Goal = 1 << 5,

    /// <summary>The first part of a goal, until the scorer's banner shows; during penalties the joy of those who have won them.</summary>
    Celebration = 1 << 6,

    /// <summary>The teams stand for the kick-off after a goal.</summary>
    AfterGoal = 1 << 7,
    GoalKick = 1 << 8,
    KeeperHasBall = 1 << 9,
    ThrowIn = 1 << 10,

    /// <summary>The taker of a corner, throw-in or penalty stands ready, and everybody sees him.</summary>
    MayKick = 1 << 11,

    /// <summary>The computer takes its time over a corner, throw-in or penalty.</summary>
    WaitingForComputer = 1 << 12,
    Penalties = 1 << 13,

    /// <summary>A penalty was saved; the next one waits until the goalkeeper is on his feet.</summary>
    WaitingForKeeper = 1 << 14,

    /// <summary>A penalty was missed or saved, and everybody may see it.</summary>
    KickFailed = 1 << 15,

    /// <summary>From the final whistle of a half or a shoot-out to the result.</summary>
    Finishing = 1 << 16,

    /// <summary>The trophy is lifted until a tap brings the result.</summary>
    WaitingForFinalTap = 1 << 17,
}
