using static Strikora.Match.PhaseFlags;

namespace Strikora.Match;

/// <summary>
/// Which phase the match is in. It changes by the steps below alone, and each leads from one phase to another at once.
/// A step that <see cref="PhaseTable"/> doesn't know is refused: the match goes on in the phase that it is in.
/// </summary>
public sealed class MatchPhase
{
    /// <summary>Both a covering wipe and one that is about to.</summary>
    const PhaseFlags Wipe = WaitingForWipe | WipePeaked;

    public GameState State { get; private set; }
    public PhaseFlags Flags { get; private set; }

    /// <summary>The ball has come into play, or gone out of it.</summary>
    public event Action<bool>? PlayChanged;

    /// <summary>
    /// Goes up with every phase that begins without the ball in play. A kick or tackle from before has no effect, however late
    /// its clip gets there: <see cref="SoccerPlayer.CompleteAction"/>.
    /// </summary>
    public int Stoppages { get; private set; }

    /// <summary>At least one of them is set.</summary>
    public bool Is(PhaseFlags flags) => (Flags & flags) != None;

    // ---- up to the kick-off

    public void Begin(GameState state) => (State, Flags) = (state, state == GameState.Match ? WaitingForTap : None);

    public bool FlyToKickOff() => SwitchState(GameState.Kickoff, None);

    public bool AwaitKickOff() => SwitchState(GameState.Match, WaitingForTap);

    public bool KickOff() => SwitchState(GameState.Match, Playing | LockedByKickoff);

    public bool FirstPass() => SwitchState(GameState.Match, Flags & ~LockedByKickoff);

    // ---- a goalkeeper with the ball

    /// <param name="isSteered">The user decides when he lets it go.</param>
    public bool KeeperTakesBall(bool isSteered) =>
        SwitchState(State, Flags | KeeperHasBall | (isSteered ? None : WaitingForTap));

    public bool KeeperReleasesBall() => SwitchState(State, Flags & ~(KeeperHasBall | WaitingForTap));

    // ---- set pieces: the whistle, the wipe behind which everybody is placed, and the kick

    public bool BallOutForCorner() => SwitchState(GameState.Corner, WaitingForWipe);

    public bool BallOutForGoalKick() => SwitchState(GameState.Match, GoalKick | WaitingForWipe);

    public bool BallOutForThrowIn() => SwitchState(GameState.Match, ThrowIn | WaitingForWipe);

    /// <param name="isAimed">By the user, with the arrow.</param>
    public bool GoalKickIsPlaced(bool isAimed) =>
        SwitchState(isAimed ? GameState.BrankarKickIn : GameState.Match, GoalKick);

    /// <summary>The wipe is gone. The computer takes its time, the user all the time he wants.</summary>
    public bool TakerIsReady(bool isComputer) =>
        SwitchState(State, Flags | MayKick | (isComputer ? WaitingForComputer : None));

    public bool ComputerRunsUp() => SwitchState(State, Flags & ~WaitingForComputer);

    /// <summary>Corner, goal kick or throw-in is taken.</summary>
    public bool SetPieceTaken() => SwitchState(GameState.Match, Playing);

    // ---- goals

    /// <param name="isCelebrated">Nobody runs to the corner flag for an own goal.</param>
    public bool GoalScored(bool isCelebrated) =>
        SwitchState(GameState.Match, Goal | (isCelebrated ? Celebration : WaitingForTap));

    public bool ShowScorer() => SwitchState(GameState.Match, Goal | WaitingForTap);

    public bool BackToTheMiddle() => SwitchState(GameState.Match, Goal | WaitingForWipe);

    public bool AwaitKickOffAfterGoal() => SwitchState(GameState.Match, AfterGoal | WaitingForTap);

    // ---- the wipe

    public bool CloseWipe() => SwitchState(State, Flags | WaitingForWipe);

    /// <summary>Nothing of the pitch can be seen: the match's next update moves everybody.</summary>
    public bool WipeCovers() => SwitchState(State, Flags | WipePeaked);

    public bool WipeOpens() => SwitchState(State, Flags & ~Wipe);

    // ---- penalties

    public bool NextPenalty(bool isUsers) => SwitchState(PenaltyOf(isUsers), Penalties | WaitingForWipe);

    /// <summary>A level that is nothing but a shoot-out begins without a wipe, and its hint has to be tapped away first.</summary>
    public bool BeginWithPenalty(bool isUsers) =>
        SwitchState(PenaltyOf(isUsers), Penalties | WipePeaked | WaitingForTap);

    static GameState PenaltyOf(bool user) => user ? GameState.PenaltyAttacking : GameState.PenaltyDefending;

    public bool HintIsRead() => SwitchState(State, Flags & ~WaitingForTap);

    public bool PenaltyTaken() => SwitchState(State, Flags & ~MayKick);

    public bool PenaltyScored() => SwitchState(State, Penalties | Goal | WaitingForTap);

    /// <summary>The next one waits until the goalkeeper is on his feet.</summary>
    public bool PenaltySaved() => SwitchState(State, Penalties | WaitingForKeeper);

    public bool PenaltyFailed() => SwitchState(State, Penalties | KickFailed);

    /// <summary>That kick has decided it.</summary>
    public bool CelebrateShootout() => SwitchState(State, Penalties | Celebration | WaitingForWipe);

    // ---- the end

    /// <summary>A half or a shoot-out is over.</summary>
    public bool FinalWhistle() => SwitchState(State, Flags & Penalties | Finishing);

    public bool ShowResult() => SwitchState(State, None);

    public bool LiftTrophy() => SwitchState(State, WaitingForFinalTap);

    /// <summary>The only way from one phase to another.</summary>
    bool SwitchState(GameState state, PhaseFlags flags)
    {
        if (!PhaseTable.MayFollow(State, Flags, state, flags))
        {
            Log.Error($"The match can't go from {State} with {Flags} to {state} with {flags}.");
            return false;
        }
        bool wasPlaying = Is(Playing);
        bool isNew = PhaseTable.NameOf(State, Flags) != PhaseTable.NameOf(state, flags);
        (State, Flags) = (state, flags);
        if (isNew && !Is(Playing))
        {
            Stoppages++;
        }
        if (Is(Playing) != wasPlaying)
        {
            PlayChanged?.Invoke(!wasPlaying);
        }
        return true;
    }
}
