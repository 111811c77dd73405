namespace Strikora.Match;

/// <summary>The match's phase flags as one value. <see cref="PhaseTable"/> lists which of them may be set together.</summary>
[Flags]
public enum PhaseFlags
{
    None = 0,
    Playing = 1 << 0,
    HalfRunning = 1 << 1,
    WaitingForTap = 1 << 2,
    LockedByKickoff = 1 << 3,
    WaitingForWipe = 1 << 4,
    WipePeaked = 1 << 5,
    Goal = 1 << 6,
    Celebration = 1 << 7,
    AfterGoal = 1 << 8,
    BeforeGoalKick = 1 << 9,
    GoalKick = 1 << 10,
    FromGround = 1 << 11,
    KeeperHasBall = 1 << 12,
    BeforeThrowIn = 1 << 13,
    ThrowIn = 1 << 14,
    WaitingForComputer = 1 << 15,
    Shootout = 1 << 16,
    WaitingForKeeper = 1 << 17,
    Finishing = 1 << 18,
    WaitingForFinalTap = 1 << 19,
}
