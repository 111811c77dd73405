using static Strikora.Match.PhaseFlags;

namespace Strikora.Match;

/// <summary>Every phase of a match: its state, the flags that must and may be set, and the phases that may follow.</summary>
public static class PhaseTable
{
    const PhaseFlags Wipe = WaitingForWipe | WipePeaked;

    static readonly GameState[] match = [GameState.Match];
    static readonly GameState[] penalty = [GameState.PenaltyAttacking, GameState.PenaltyDefending];

    /// <summary>Names of the phases that end open play.</summary>
    static readonly string[] stops =
    [
        "corner",
        "goal kick given",
        "throw-in given",
        "celebration",
        "goal banner",
        "final whistle",
    ];
    static readonly string[] decided = ["penalty scored", "penalty saved", "penalty failed"];
    static readonly string[] afterPenalty = ["user's penalty", "computer's penalty", "shoot-out won"];

    static readonly Phase[] phases =
    [
        new("line-ups", [GameState.MatchPreview], Must: None, May: Wipe)
        {
            Next = ["flight to the kick-off", "user's penalty", "computer's penalty"],
        },
        new("flight to the kick-off", [GameState.Kickoff], Must: None) { Next = ["before a half"] },
        new("before a half", match, Must: WaitingForTap) { Next = ["kick-off"] },
        new("kick-off", match, Must: Playing | LockedByKickoff) { Next = ["open play", .. stops] },
        new("open play", match, Must: Playing) { Next = ["keeper holds the ball", .. stops] },
        new("keeper holds the ball", match, Must: Playing | KeeperHasBall, May: WaitingForTap)
        {
            Next = ["open play", .. stops],
        },
        new("celebration", match, Must: Goal | Celebration, May: Wipe) { Next = ["goal banner"] },
        new("goal banner", match, Must: Goal | WaitingForTap) { Next = ["back to the middle"] },
        new("back to the middle", match, Must: Goal, May: Wipe) { Next = ["before the kick-off after a goal"] },
        new("before the kick-off after a goal", match, Must: AfterGoal | WaitingForTap) { Next = ["kick-off"] },
        new("corner", [GameState.Corner], Must: None, May: Wipe | MayKick | WaitingForComputer)
        {
            Next = ["open play"],
        },
        new("goal kick given", match, Must: GoalKick | WaitingForWipe, May: WipePeaked)
        {
            Next = ["user's goal kick", "computer's goal kick"],
        },
        new("user's goal kick", [GameState.BrankarKickIn], Must: GoalKick) { Next = ["open play"] },
        new("computer's goal kick", match, Must: GoalKick, May: KeeperHasBall | WaitingForTap) { Next = ["open play"] },
        new("throw-in given", match, Must: ThrowIn | WaitingForWipe, May: WipePeaked) { Next = ["throw-in"] },
        new("throw-in", match, Must: ThrowIn, May: MayKick | WaitingForComputer) { Next = ["open play"] },
        new("final whistle", match, Must: Finishing) { Next = ["result"] },
        new("user's penalty", [GameState.PenaltyAttacking], Must: Penalties, May: Wipe | MayKick | WaitingForTap)
        {
            Next = decided,
        },
        new(
            "computer's penalty",
            [GameState.PenaltyDefending],
            Must: Penalties,
            May: Wipe | MayKick | WaitingForComputer | WaitingForTap
        )
        {
            Next = decided,
        },
        new("penalty scored", penalty, Must: Penalties | Goal | WaitingForTap) { Next = afterPenalty },
        new("penalty saved", penalty, Must: Penalties | WaitingForKeeper) { Next = ["penalty failed"] },
        new("penalty failed", penalty, Must: Penalties | KickFailed) { Next = afterPenalty },
        new("shoot-out won", penalty, Must: Penalties | Celebration, May: Wipe) { Next = ["shoot-out decided"] },
        new("shoot-out decided", penalty, Must: Penalties | Finishing) { Next = ["result"] },
        new("result", [.. match, .. penalty], Must: None, May: WaitingForFinalTap)
        {
            Next = ["flight to the kick-off", "user's penalty", "computer's penalty"],
        },
    ];

    /// <summary>The name of the phase, or null where state and flags contradict each other.</summary>
    public static string? NameOf(GameState state, PhaseFlags flags) => Find(state, flags)?.Name;

    /// <summary>
    /// Whether the match may change from one phase to the other. Flags may also change within the same phase.
    /// </summary>
    public static bool MayFollow(GameState state, PhaseFlags flags, GameState nextState, PhaseFlags nextFlags) =>
        Find(state, flags) is { } phase
        && Find(nextState, nextFlags) is { } next
        && (next == phase || phase.Next.Contains(next.Name));

    static Phase? Find(GameState state, PhaseFlags flags) =>
        Array.Find(phases, phase => phase.States.Contains(state) && (flags & ~phase.May) == phase.Must);

    sealed record Phase(string Name, GameState[] States, PhaseFlags Must, PhaseFlags May = None)
    {
        public required string[] Next { get; init; }
    }
}
