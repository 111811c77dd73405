using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

// Applies the settings of a state's `AnimatorDispatcher` while the state plays.
partial class PlayerController : IAnimatorDispatcherClient, IRootMotionReceiver
{
    static readonly int[] trickStateHashes = [.. TrickStateNames.Select(Maths.Hash)];

    /// <summary>
    /// Hashes of the states with an `AnimatorDispatcher` that are playing: none while the player only runs or stands, and
    /// two in a transition from one to another, the newer one last.
    /// </summary>
    protected readonly List<int> _hashStack = new(2);

    // Position and directions of the player at the start of a state that moves the player along curves.
    protected Vector3 startPosition;
    protected Vector3 forwardOffset;
    protected Vector3 rightOffset;
    float startYaw;

    protected bool _rootMotionIsDefault;
    bool _wasPaused;
    bool _animationEnded;

    public void ApplyRootMotion(Animator figure) => figure.RootMotion.ApplyTo(Transform);

    public virtual void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher)
    {
        _hashStack.Add(hash);
        _blockInput = dispatcher.blockInput;
        if (IsBallAction(hash) || IsKeeperKick(hash))
        {
            ToggleColliders(false);
        }
        if (dispatcher.proceduralUpdate && GetAnimationByHash(hash) is { } record)
        {
            StartFollowingCurves(record);
        }
        _wasPaused = dispatcher.pauseMovementUpdate;
        if (_wasPaused)
        {
            _agent.PauseMovement();
            SetAnimationSpeed(1); // while running, the clips play as slowly as the player runs
        }
        SetRootMotion(dispatcher.keepRootMotion, _ballOwner.BallInHands);
        _animationEnded = false;
    }

    public virtual void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher)
    {
        if (normalizedTime > 1 || _wasStopped)
        {
            EndState(hash, IsNewestState(hash));
        }
        else if (dispatcher.proceduralUpdate && GetAnimationByHash(hash) is { } record)
        {
            FollowCurves(record, normalizedTime);
        }
    }

    public virtual void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher)
    {
        bool wasNewest = IsNewestState(hash);
        _hashStack.Remove(hash);
        if (wasNewest)
        {
            _blockInput = false;
            SetRootMotion(_rootMotionIsDefault, _ballOwner.BallInHands);
        }
        if (IsBallAction(hash))
        {
            ToggleColliders(true);
        }
        EndState(hash, wasNewest);
        _player?.SafeUnlock();
        if (dispatcher.proceduralUpdate && GetAnimationByHash(hash) is { } record)
        {
            StopFollowingCurves(record);
        }
    }

    void EndState(int hash, bool isNewest)
    {
        if (_animationEnded)
        {
            return;
        }
        _animationEnded = true;
        if (trickStateHashes.Contains(hash))
        {
            EndTrick();
        }
        if (isNewest && _wasPaused)
        {
            ResumeMovement();
        }
    }

    bool IsNewestState(int hash) => _hashStack is [.., var newest] && newest == hash;

    protected static bool IsBallAction(int hash) =>
        hash == ThrowIn.Hash
        || hash == StandingTackle.Hash
        || hash == Shot.Hash
        || hash == PassLeft.Hash
        || hash == PassRight.Hash;

    protected static bool IsKeeperKick(int hash) => hash == Punt.Hash || hash == GroundKick.Hash;

    /// <summary>Switches root motion on or off, which also changes the anchor of a held ball.</summary>
    protected void SetRootMotion(bool on, bool inHands)
    {
        if (animator.AppliesRootMotion != on)
        {
            animator.AppliesRootMotion = on;
            ChangeBallAnchor(inHands);
        }
    }

    protected void RememberStartPosition()
    {
        startPosition = Position;
        startYaw = Transform.Angles.Y;
        forwardOffset = Transform.Forward;
        rightOffset = Transform.Right;
    }

    /// <summary>
    /// Returns the player's position on an animation's curves. <paramref name="stretch"/> scales the sideways movement;
    /// negative values lead to the left.
    /// </summary>
    protected Vector3 GetPositionOnCurves(ProceduralAnimation animation, float time, float stretch)
    {
        var aside = rightOffset * (animation.XCurve?.ValueAt(time) ?? 0) * stretch;
        var ahead = forwardOffset * (animation.ZCurve?.ValueAt(time) ?? 0);
        return startPosition + (aside + ahead) * animation.PositionScale;
    }
}
