using static Strikora.Control.FigureLayer;

namespace Strikora.Control;

// What the player's animation is doing: the state and the transition of each layer, read once a frame.
partial class NewPlayerController
{
    readonly int[] states = new int[4];
    readonly int[] transitions = new int[4];

    protected void SampleAnimator()
    {
        for (int i = 0; i < animator.Machine.Layers.Count; i++)
        {
            states[i] = animator.State(i);
            transitions[i] = animator.TransitionHash(i);
        }
    }

    protected int StateOf(int layer) => states[layer];

    protected int TransitionOf(int layer) => transitions[layer];

    static bool IsEmpty(int state) => state == 0 || state == FigureStates.None;

    public virtual bool IsInIdle => states[Base] == 0 || states[Base] == FigureStates.Idle;

    /// <summary>Whether the player stands, with no action under way or about to begin.</summary>
    public virtual bool IsInIdleFull =>
        IsInIdle && HasNoAction && transitions[WithBall] == 0 && transitions[WithoutBall] == 0;

    /// <summary>Whether no pass, shot, trick or tackle is under way or about to begin.</summary>
    internal bool HasNoAction => IsEmpty(states[WithBall]) && IsEmpty(states[WithoutBall]) && !ActionIsPending;

    /// <summary>Seconds until the player's foot meets the ball; infinite if no pass or shot is under way.</summary>
    internal float SecondsToKick =>
        IsPassing(animator.Seen(WithBall).Hash) || IsShooting(animator.Seen(WithBall).Hash)
            ? animator.SecondsToEvent(WithBall, FigureStates.ContactEvents)
            : float.PositiveInfinity;

    public bool IsInLocomotion => states[Base] == FigureStates.Locomotion;
    public bool IsInDefending => states[Base] == FigureStates.Defending;
    public virtual bool IsInStrafing => states[Base] == FigureStates.Strafing;
    public bool IsInIdlePivot => FigureStates.IdleTurns.Has(states[Base]);
    public bool IsInLocomotionPivot => FigureStates.RunTurns.Has(states[Base]);
    public bool IsInIdleTransitionFrom => FigureStates.IntoIdleTurn.Has(transitions[Base]);
    public bool IsInIdleTransitionBack => FigureStates.OutOfIdleTurn.Has(transitions[Base]);
    public bool IsInLocomotionTransitionFrom => FigureStates.IntoRunTurn.Has(transitions[Base]);
    public bool IsInLocomotionTransitionBack => FigureStates.OutOfRunTurn.Has(transitions[Base]);
    public bool IsInTransition =>
        IsInIdleTransitionFrom
        || IsInIdleTransitionBack
        || IsInLocomotionTransitionFrom
        || IsInLocomotionTransitionBack;
    public bool IsInPivotFull => IsInIdlePivot || IsInLocomotionPivot || IsInTransition;
    internal bool IsTurningLeft => FigureStates.LeftTurns.Has(states[Base]);
    public bool IsStopping => states[Base] == FigureStates.Stopping;
    public bool IsStoppingTransition => FigureStates.StoppingTransitions.Has(transitions[Base]);

    public virtual bool IsPassing(int hash) => FigureStates.Passes.Has(hash);

    public virtual bool IsPassingTransition(int hash) => FigureStates.PassTransitions.Has(hash);

    public bool IsPassingFull => IsPassing(states[WithBall]) || IsPassingTransition(transitions[WithBall]);

    public static bool IsShooting(int hash) => FigureStates.Kicks.Has(hash);

    public static bool IsShootingTransition(int hash) => FigureStates.KickTransitions.Has(hash);

    public bool IsShootingFull => IsShooting(states[WithBall]) || IsShootingTransition(transitions[WithBall]);

    public static bool IsTrick(int hash) => FigureStates.Tricks.Has(hash);

    public static bool IsTrickTransition(int hash) => FigureStates.TrickTransitions.Has(hash);

    public bool IsTrickFull => IsTrick(states[WithBall]) || IsTrickTransition(transitions[WithBall]);

    public static bool IsInRoh(int hash) => FigureStates.SetPieces.Has(hash);

    public static bool IsInThrowin(int hash) => FigureStates.ThrowIns.Has(hash);

    public static bool IsThrowinTransition(int hash) => FigureStates.ThrowInTransitions.Has(hash);

    public bool IsInThrowinFull => IsInThrowin(states[WithBall]) || IsThrowinTransition(transitions[WithBall]);
    public bool IsTackling => FigureStates.Tackles.Has(states[WithoutBall]);
    public bool IsSlide => states[WithoutBall] == FigureStates.Slide;
    public bool IsSlideTransition => transitions[WithoutBall] == FigureStates.IntoSlide;
    public bool IsSlideFull => IsSlide || IsSlideTransition;

    /// <summary>Whether the player falls, lies or gets up. Meanwhile, only his clip moves and turns him.</summary>
    internal virtual bool IsDown =>
        FigureStates.KnockedDown.Has(states[WithoutBall])
        || FigureStates.KnockedDown.Has(animator.Seen(WithoutBall).Hash);

    /// <summary>Whether a goalkeeper rushes out at an attacker's feet (Slovak: vybeh).</summary>
    public virtual bool IsInVybehFull => false;

    public virtual void DoVybeh(int num) { }

    public virtual bool IsAnyTransition =>
        transitions[Base] != 0 || transitions[WithBall] != 0 || transitions[WithoutBall] != 0;
    public virtual bool CanChangeSpeed => true;
}
