using static Strikora.Match.PhaseFlags;

namespace Strikora.Match;

/// <summary>Every phase of a match: its state, the flags that must and may be set, and the phases that may follow.</summary>
public static class PhaseTable
{
    const PhaseFlags WipeFlags = WaitingForWipe | WipeClosed;

    static readonly GameState[] matchStates = [GameState.Match];
    static readonly GameState[] penaltyStates = [GameState.PenaltyAttacking, GameState.PenaltyDefending];

    /// <summary>Names of the phases that end open play.</summary>
    static readonly string[] stoppagePhases =
    [
        "corner",
        "goal kick given",
        "throw-in given",
        "celebration",
        "goal banner",
        "final whistle",
    ];
    static readonly string[] penaltyResultPhases = ["penalty scored", "penalty saved", "penalty failed"];
    static readonly string[] phasesAfterPenalty = ["user's penalty", "computer's penalty", "shoot-out won"];

    static readonly Phase[] phases =
    [
        new("line-ups", [GameState.MatchPreview], RequiredFlags: None, OptionalFlags: WipeFlags)
        {
            Next = ["flight to the kick-off", "user's penalty", "computer's penalty"],
        },
        new("flight to the kick-off", [GameState.Kickoff], RequiredFlags: None) { Next = ["before a half"] },
        new("before a half", matchStates, RequiredFlags: WaitingForTap) { Next = ["kick-off"] },
        new("kick-off", matchStates, RequiredFlags: Playing | LockedByKickoff)
        {
            Next = ["open play", .. stoppagePhases],
        },
        new("open play", matchStates, RequiredFlags: Playing) { Next = ["keeper holds the ball", .. stoppagePhases] },
        new("keeper holds the ball", matchStates, RequiredFlags: Playing | KeeperHasBall, OptionalFlags: WaitingForTap)
        {
            Next = ["open play", .. stoppagePhases],
        },
        new("celebration", matchStates, RequiredFlags: Goal | Celebration, OptionalFlags: WipeFlags)
        {
            Next = ["goal banner"],
        },
        new("goal banner", matchStates, RequiredFlags: Goal | WaitingForTap) { Next = ["back to the middle"] },
        new("back to the middle", matchStates, RequiredFlags: Goal, OptionalFlags: WipeFlags)
        {
            Next = ["before the kick-off after a goal"],
        },
        new("before the kick-off after a goal", matchStates, RequiredFlags: AfterGoal | WaitingForTap)
        {
            Next = ["kick-off"],
        },
        new(
            "corner",
            [GameState.Corner],
            RequiredFlags: None,
            OptionalFlags: WipeFlags | TakerCanKick | WaitingForComputer
        )
        {
            Next = ["open play"],
        },
        new("goal kick given", matchStates, RequiredFlags: GoalKick | WaitingForWipe, OptionalFlags: WipeClosed)
        {
            Next = ["user's goal kick", "computer's goal kick"],
        },
        new("user's goal kick", [GameState.BrankarKickIn], RequiredFlags: GoalKick) { Next = ["open play"] },
        new("computer's goal kick", matchStates, RequiredFlags: GoalKick, OptionalFlags: KeeperHasBall | WaitingForTap)
        {
            Next = ["open play"],
        },
        new("throw-in given", matchStates, RequiredFlags: ThrowIn | WaitingForWipe, OptionalFlags: WipeClosed)
        {
            Next = ["throw-in"],
        },
        new("throw-in", matchStates, RequiredFlags: ThrowIn, OptionalFlags: TakerCanKick | WaitingForComputer)
        {
            Next = ["open play"],
        },
        new("final whistle", matchStates, RequiredFlags: AfterFinalWhistle) { Next = ["result"] },
        new(
            "user's penalty",
            [GameState.PenaltyAttacking],
            RequiredFlags: Penalties,
            OptionalFlags: WipeFlags | TakerCanKick | WaitingForTap
        )
        {
            Next = penaltyResultPhases,
        },
        new(
            "computer's penalty",
            [GameState.PenaltyDefending],
            RequiredFlags: Penalties,
            OptionalFlags: WipeFlags | TakerCanKick | WaitingForComputer | WaitingForTap
        )
        {
            Next = penaltyResultPhases,
        },
        new("penalty scored", penaltyStates, RequiredFlags: Penalties | Goal | WaitingForTap)
        {
            Next = phasesAfterPenalty,
        },
        new("penalty saved", penaltyStates, RequiredFlags: Penalties | WaitingForKeeper) { Next = ["penalty failed"] },
        new("penalty failed", penaltyStates, RequiredFlags: Penalties | PenaltyFailed) { Next = phasesAfterPenalty },
        new("shoot-out won", penaltyStates, RequiredFlags: Penalties | Celebration, OptionalFlags: WipeFlags)
        {
            Next = ["shoot-out decided"],
        },
        new("shoot-out decided", penaltyStates, RequiredFlags: Penalties | AfterFinalWhistle) { Next = ["result"] },
        new("result", [.. matchStates, .. penaltyStates], RequiredFlags: None, OptionalFlags: TrophyCelebration)
        {
            Next = ["flight to the kick-off", "user's penalty", "computer's penalty"],
        },
    ];

    /// <summary>The name of the phase, or null where state and flags contradict each other.</summary>
    public static string? FindPhaseName(GameState state, PhaseFlags flags) => Find(state, flags)?.Name;

    /// <summary>
    /// Whether the match may change from one phase to the other. Flags may also change within the same phase.
    /// </summary>
    public static bool IsChangeAllowed(GameState state, PhaseFlags flags, GameState nextState, PhaseFlags nextFlags) =>
        Find(state, flags) is { } phase
        && Find(nextState, nextFlags) is { } next
        && (next == phase || phase.Next.Contains(next.Name));

    static Phase? Find(GameState state, PhaseFlags flags) =>
        Array.Find(
            phases,
            phase => phase.States.Contains(state) && (flags & ~phase.OptionalFlags) == phase.RequiredFlags
        );

    sealed record Phase(string Name, GameState[] States, PhaseFlags RequiredFlags, PhaseFlags OptionalFlags = None)
    {
        public required string[] Next { get; init; }
    }
}
