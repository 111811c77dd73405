using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// Moves a footballer by his own animations: requests become speeds and angles for his state machine, and the way his
/// clips travel carries him over the pitch.
/// </summary>
[Order(UpdateOrder.Controllers)]
public partial class NewPlayerController
    : AbstractController,
        IAnimatorDispatcherClient,
        IProceduralTestClient,
        ITriggerListener,
        IMovedByClips
{
    const float IsTackledTimout = 1;
    const float IsFallenTimeout = 4;
    const float SprintTimeout = .5f;
    const float AiSprintTimeout = .25f;
    const float maxStamina = 4;
    const float StaminaRechargeSpeed = .4f;
    const float StaminaEndurance = 1;

    /// <summary>With the ball he turns on the spot for anything wider.</summary>
    const float MinAngleToPivot = 135;
    const float InactiveAfter = 2;

    public Animator? animator;
    public required Collider playerCollider;

    /// <summary>Follows the ball's place in his clips: at the feet, or between the hands.</summary>
    public required Transform ballAnchorRootMotion;
    public required Transform trophyLocator;

    /// <summary>Tien: his shadow, which always lies flat.</summary>
    public required Transform tien;

    /// <summary>What his eyes follow.</summary>
    public required Transform lookTarget;

    public float turnSpeed = 8;
    public float lockedTurnSpeed = 1;
    public float rotSpeed = 4;
    public float locomotionDirectionSpeed = .1f;
    public float locomotionDirectionSpeedWBall = .25f;
    public float walkingMaxSpeed = .15f;
    public float acceleration = .15f;
    public float accelerationWBall = .25f;
    public float accelerationPenaltyMode = .15f;
    public float decceleration = .25f;
    public float turnTimeout = .5f;
    public float stopCharacterAfterRelease = .5f;
    public float movementPenaltyWithBall = 1;
    public float defaultY = .25f;

    protected SoccerPlayer _player = null!;
    protected Ball? _ball;
    protected Stadium? _stadium;
    int _ballLayer;

    // What his state machine plays in this frame.
    readonly int[] states = new int[4];
    readonly int[] ways = new int[4];

    protected static Game? Match => Game.Instance;
    protected static GameBase? Host => GameBase.Current;

    public override FieldObjectType Type => FieldObjectType.FieldPlayer;

    public override BallOwner GetPlayerComponent() => _player;

    public Transform Tien => tien;
    public virtual Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }
    public virtual float animSpeed => animator?[Signals.AnimationSpeed] ?? 0;

    protected override void OnWake()
    {
        animator ??= Get<Animator>();
        if (animator != null)
        {
            animator[Signals.Other] = -1;
            if (Type != FieldObjectType.Goalkeeper)
            {
                animator[Signals.SpecialId] = 0;
                animator.Reset(Signals.Special);
            }
        }
        _player = Get<SoccerPlayer>()!;
        _ballLayer = Physics.LayerOf("Ball");
        _timedDir = _desiredDir = Transform.Forward;
    }

    protected override void OnStart()
    {
        _ball = Ball.Instance;
        _stadium = Stadium.Instance;
        stamina = maxStamina;
        canRecharge = false;
    }

    // ---- what he plays

    protected void Sample()
    {
        for (int i = 0; i < animator!.Machine.Layers.Count; i++)
        {
            states[i] = animator.State(i);
            ways[i] = animator.Transition(i);
        }
    }

    protected int StateOf(int layer) => states[layer];

    protected int WayOf(int layer) => ways[layer];

    static bool Rests(int state) => state == 0 || state == FigureStates.None;

    public virtual bool IsInIdle => states[0] == 0 || states[0] == FigureStates.Idle;

    /// <summary>Standing, with no action under way nor about to begin.</summary>
    public virtual bool IsInIdleFull =>
        IsInIdle && Rests(states[1]) && Rests(states[2]) && ways[1] == 0 && ways[2] == 0 && !ActionIsPending;
    public bool IsInLocomotion => states[0] == FigureStates.Locomotion;
    public bool IsInDefending => states[0] == FigureStates.Defending;
    public virtual bool IsInStrafing => states[0] == FigureStates.Strafing;
    public bool IsInIdlePivot => FigureStates.IdleTurns.Has(states[0]);
    public bool IsInLocomotionPivot => FigureStates.RunTurns.Has(states[0]);
    public bool IsInIdleTransitionFrom => FigureStates.IntoIdleTurn.Has(ways[0]);
    public bool IsInIdleTransitionBack => FigureStates.OutOfIdleTurn.Has(ways[0]);
    public bool IsInLocomotionTransitionFrom => FigureStates.IntoRunTurn.Has(ways[0]);
    public bool IsInLocomotionTransitionBack => FigureStates.OutOfRunTurn.Has(ways[0]);
    public bool IsInTransition =>
        IsInIdleTransitionFrom
        || IsInIdleTransitionBack
        || IsInLocomotionTransitionFrom
        || IsInLocomotionTransitionBack;
    public bool IsInPivotFull => IsInIdlePivot || IsInLocomotionPivot || IsInTransition;
    public bool IsStopping => states[0] == FigureStates.Stopping;
    public bool IsStoppingTransition => FigureStates.StoppingWays.Has(ways[0]);

    public virtual bool IsPassing(int hash) => FigureStates.Passes.Has(hash);

    public virtual bool IsPassingTransition(int hash) => FigureStates.PassWays.Has(hash);

    public bool IsPassingFull => IsPassing(states[1]) || IsPassingTransition(ways[1]);

    public static bool IsShooting(int hash) => FigureStates.Kicks.Has(hash);

    public bool IsShootingFull => IsShooting(states[1]) || FigureStates.KickWays.Has(ways[1]);

    public static bool IsTrick(int hash) => FigureStates.Tricks.Has(hash);

    public bool IsTrickFull => IsTrick(states[1]) || FigureStates.TrickWays.Has(ways[1]);

    public static bool IsInRoh(int hash) => FigureStates.SetPieces.Has(hash);

    public static bool IsInThrowin(int hash) => FigureStates.ThrowIns.Has(hash);

    public bool IsInThrowinFull => IsInThrowin(states[1]) || FigureStates.ThrowInWays.Has(ways[1]);
    public bool IsTackling => FigureStates.Tackles.Has(states[2]);
    public bool IsSlideFull => states[2] == FigureStates.Slide || ways[2] == FigureStates.IntoSlide;

    /// <summary>Hit by a tackle: his clip alone moves and turns him.</summary>
    protected bool IsDown =>
        FigureStates.Down.Has(states[2]) || (animator != null && FigureStates.Down.Has(animator.Seen(2).Hash));

    /// <summary>The keeper's rush at an attacker's feet.</summary>
    public virtual bool IsInVybehFull => false;

    public virtual void DoVybeh(int num) { }

    public virtual bool IsAnyTransition => ways[0] != 0 || ways[1] != 0 || ways[2] != 0;
    public virtual bool CanChangeSpeed => true;

    public virtual void ToggleColliders(bool on)
    {
        if (playerCollider.Alive() is { } body)
        {
            body.Enabled = on;
        }
    }

    public virtual ProceduralAnimation? GetAnimationByHash(int hash) => null;

    public virtual float GetEventTime(Clip clip, float clipSpeed) => 0;
}
