using static Strikora.Match.PhaseFlags;

namespace Strikora.Match;

/// <summary>Every phase that a match can be in between two frames: its state, and the flags that must and may be set.</summary>
public static class PhaseTable
{
    const PhaseFlags Wipe = WaitingForWipe | WipePeaked;

    static readonly GameState[] match = [GameState.Match];
    static readonly GameState[] penalty = [GameState.PenaltyAttacking, GameState.PenaltyDefending];

    static readonly Phase[] phases =
    [
        new("line-ups", [GameState.MatchPreview], Must: None, May: WaitingForTap | Wipe),
        new("flight to the kick-off", [GameState.Kickoff], Must: None, May: WaitingForTap),
        new("before a half", match, Must: WaitingForTap),
        new("kick-off", match, Must: HalfRunning | Playing | LockedByKickoff),
        new("open play", match, Must: HalfRunning | Playing),
        new("keeper holds the ball", match, Must: HalfRunning | Playing | KeeperHasBall, May: WaitingForTap),
        new("celebration", match, Must: HalfRunning | Goal | Celebration, May: Wipe),
        new("goal banner", match, Must: HalfRunning | Goal | WaitingForTap),
        new("back to the middle", match, Must: HalfRunning | Goal, May: Wipe),
        new("before the kick-off after a goal", match, Must: HalfRunning | AfterGoal | WaitingForTap),
        new("corner", [GameState.Corner], Must: HalfRunning, May: Wipe | WaitingForComputer),
        new(
            "goal kick given",
            match,
            Must: HalfRunning | BeforeGoalKick | FromGround | WaitingForWipe,
            May: WipePeaked
        ),
        new(
            "user's goal kick",
            [GameState.BrankarKickIn],
            Must: HalfRunning | GoalKick | FromGround,
            May: KeeperHasBall
        ),
        new(
            "computer's goal kick",
            match,
            Must: HalfRunning | GoalKick | FromGround,
            May: KeeperHasBall | WaitingForTap
        ),
        new("throw-in given", match, Must: HalfRunning | BeforeThrowIn | WaitingForWipe, May: WipePeaked),
        new("throw-in", match, Must: HalfRunning | ThrowIn, May: WaitingForComputer),
        new("final whistle", match, Must: Finishing),
        new("user's penalty", [GameState.PenaltyAttacking], Must: Shootout, May: Wipe | WaitingForTap),
        new(
            "computer's penalty",
            [GameState.PenaltyDefending],
            Must: Shootout,
            May: Wipe | WaitingForComputer | WaitingForTap
        ),
        new("penalty scored", penalty, Must: Shootout | Goal, May: WaitingForTap),
        new("penalty saved", penalty, Must: Shootout | WaitingForKeeper),
        new("shoot-out decided", penalty, Must: Shootout | Finishing),
        new("result", [.. match, .. penalty], Must: None, May: WaitingForFinalTap),
    ];

    /// <summary>The name of the phase, or null where state and flags contradict each other.</summary>
    public static string? NameOf(GameState state, PhaseFlags flags) =>
        Array.Find(phases, phase => phase.Allows(state, flags))?.Name;

    sealed record Phase(string Name, GameState[] States, PhaseFlags Must, PhaseFlags May = None)
    {
        public bool Allows(GameState state, PhaseFlags flags) => States.Contains(state) && (flags & ~May) == Must;
    }
}
