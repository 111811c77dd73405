using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

/// <summary>
/// Controls a first-generation field player: plays actions by triggers, and leaves running to a
/// <see cref="PlayerMovement"/>. All players in the game itself belong to the second generation.
/// </summary>
[Order(UpdateOrder.PlayerControllers)]
public partial class PlayerController : AbstractController, IMovementParent
{
    const float IsTackledTimout = 1;
    const float SprintAnimationSpeed = 1.2f;
    const float RunBlendChangePerSecond = 2;
    const float NormalTurnSpeed = 7;
    const float TurnSpeedWhileMovementLocked = 1;

    public required Animator animator;
    public required Transform ballAnchorNoRootMotion;
    public required Transform ballAnchorRootMotion;
    public required Transform ballAnchorHands;

    /// <summary>
    /// Collider of the body. Disabled during kicks, throws and tackles, so that the body doesn't stop the ball.
    /// </summary>
    public required Collider playerCollider;

    /// <summary>Tieň: the player's shadow.</summary>
    public Transform? tien;

    /// <summary>Otočky: the player's turn animations.</summary>
    public ProceduralAnimation[] otocky = [];
    public float movementPenaltyWithBall = .8f;
    public float stopCharacterAfterRelease = .5f;

    /// <summary>Seconds that must pass between two changes of direction with the ball.</summary>
    public float turnTimeout = .5f;
    public bool lockedMovement;
    public bool animationTurning = true;

    protected PlayerMovement _agent = null!;
    protected BallOwner _ballOwner = null!;

    /// <summary>The controlled footballer, or null for a <see cref="Brankar"/>.</summary>
    protected SoccerPlayer? _player;
    protected bool _blockInput;
    float _lastSpeedMod = 1;
    float _isTackledTimer;
    bool _isTackled;

    protected static Game? Match => Game.Instance;
    protected static PratciseGame? Level => PratciseGame.Instance;

    internal static bool IsPenalty => GameBase.Current is { IsPenalty: true };

    public override FieldObjectType Type => FieldObjectType.FieldPlayer;
    public override bool CanPass => CanSprint && _ballOwner.CanPass;
    public override bool CanShoot => CanSprint && _ballOwner.CanShoot;
    public override bool CanSpecialMove => !_blockInput && !_isSpecialMove && _player is { CanSpecialMove: true };
    public override bool CanTackle => !_blockInput && _ballOwner.CanTackle;
    public override bool CanBeTackled => !_isTurning && _ballOwner.CanBeTackled;
    public override bool CanSprint => !_blockInput && !_isTurning;
    public override bool IsSprinting => _isSprinting;
    public override bool IsSpecialMove => _isSpecialMove;
    public override bool IsTackled => _isTackled;
    public override bool IsMoving => _agent.IsMoving;
    public override bool LockedMovement => lockedMovement;
    public override float DefaultY => _agent.DefaultY;
    public override float Speed => _agent.Speed;

    public float SpeedMod => _ballOwner.HasBall ? movementPenaltyWithBall : 1;
    public PlayerMovement Movement => _agent;
    public float Radius => _agent.Radius;
    public bool InputBlocked => _blockInput;
    public bool IsLockedOnBall => _lockedOnBall;
    public Transform? Tien => tien;

    public Vector3 Position
    {
        get => Transform.Position;
        set => Transform.Position = value;
    }

    internal FieldSide Side => _ballOwner.ParentTeam?.FieldSide ?? (Position.X > 0 ? FieldSide.Right : FieldSide.Left);

    public override BallOwner GetPlayerComponent() => _ballOwner;

    protected override void OnWake()
    {
        _ballOwner = Get<BallOwner>()!;
        _player = _ballOwner as SoccerPlayer;
        _agent = Get<PlayerMovement>()!;
        _agent.Init(this);
        _rootMotionIsDefault = animator.AppliesRootMotion;
        SetAnimationSpeed(1);
    }

    protected override void OnStart()
    {
        foreach (var turn in otocky)
        {
            turn.UpdateHash();
        }
    }

    protected override void OnUpdate()
    {
        UpdateRunToBall();
        UpdateTrickCooldown();
        UpdateRunAnimation();
        UpdateStopTimer();
        UpdateTackled();
        UpdateTurnDelay();
        if (tien is { } shadow)
        {
            shadow.Rotation = Maths.Rotation(90, 0, 0);
        }
    }

    public void SetAnimationSpeed(float s) => animator[AnimationSpeed] = (Match?.BaseAnimSpeed ?? 1) * s;

    public void SetMovementAxis(float dirNorm, float angleNorm, bool mirrored)
    {
        animator[ForwardMovement] = dirNorm;
        animator[SidewaysMovement] = angleNorm;
        animator.Set(PlaysMirrored, mirrored);
    }

    public virtual void ToggleColliders(bool t) => playerCollider.Enabled = t;

    public override void LockMovement(bool m)
    {
        lockedMovement = m;
        _agent.TurnSpeed = m ? TurnSpeedWhileMovementLocked : NormalTurnSpeed;
    }

    public override void SetIsTackled()
    {
        if (_isTackled)
        {
            return;
        }
        _isTackled = true;
        _isTackledTimer = 0;
        ToggleColliders(false);
    }

    protected void UpdateTackled()
    {
        if (!_isTackled)
        {
            return;
        }
        _isTackledTimer += Time.Delta;
        if (_isTackledTimer >= IsTackledTimout)
        {
            _isTackled = false;
            ToggleColliders(true);
        }
    }

    void UpdateRunAnimation()
    {
        if (!_hasPath || _isTurning || _waitingForTurning || _isSpecialMove || _lockedOnBall)
        {
            return;
        }
        if (!_agent.IsMoving)
        {
            StopCharacter(stopNav: false, force: false);
        }
        else if (!_isFocused && Match is null or { GameIsRunning: true })
        {
            float blend = _isSprinting ? SprintAnimationSpeed : 1;
            _lastSpeedMod = Maths.MoveTowards(_lastSpeedMod, blend, RunBlendChangePerSecond * Time.Delta);
            SetMovementAxis(_lastSpeedMod, 0, mirrored: false);
        }
    }
}
