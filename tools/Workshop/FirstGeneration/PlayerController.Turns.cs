using Engine.Animation;
using static Strikora.Workshop.FirstGenerationParameters;

namespace Strikora.Workshop;

// Changes of direction with the ball. After a slight change, the player must wait before the next one; a sharp change plays
// a turn animation.
partial class PlayerController : IProceduralTestClient
{
    // Smallest angles in degrees for the three turn animations.
    const float MinTurn90Angle = 89;
    const float MinTurn135Angle = 134;
    const float MinTurn180Angle = 179;

    /// <summary>
    /// Opposite of the direction in which the player runs on after the turn, as `MoveByDirection` expects it.
    /// </summary>
    Vector3 _originalDirection;
    float _turnTimer;
    bool _isTurning;
    bool _waitingForTurning;
    bool _waitForTurnTimer;
    bool _timerSuspended;
    bool _isMirrored;

    public override void SuspendTurnTimer(bool s) => _timerSuspended = s;

    public virtual ProceduralAnimation? GetAnimationByHash(int hash) => ProceduralAnimation.Find(otocky, hash);

    public virtual float GetEventTime(Clip clip, float clipSpeed) => 0;

    /// <summary>Angle in degrees from the player's facing direction to another direction; positive to the right.</summary>
    internal float AngleTo(Vector3 direction) => Maths.DeltaAngle(Transform.Angles.Y, Maths.YawOf(direction));

    /// <summary>
    /// Returns whether the player can't run in a new direction yet: because the last change was too recent, or because this
    /// method has started a turn animation.
    /// </summary>
    bool MustWaitBeforeTurning(Vector3 direction)
    {
        bool playsTurns = animationTurning && !lockedMovement;
        float angle = AngleTo(direction);
        bool isSharp = playsTurns && MathF.Abs(angle) > MinTurn90Angle;
        if (_hasPath)
        {
            if (_waitForTurnTimer && !_wasLockedOnBall)
            {
                return true;
            }
            StartTurnDelay(playsTurns);
            _wasLockedOnBall = false;
        }
        else if (!isSharp && !_waitForTurnTimer)
        {
            StartTurnDelay(playsTurns);
        }
        if (!isSharp)
        {
            return false;
        }
        _originalDirection = -direction;
        _waitingForTurning = true;
        UpdateSprint(false);
        Turn(mirror: angle < 0, MathF.Abs(angle));
        return true;
    }

    void StartTurnDelay(bool playsTurns)
    {
        _turnTimer = 0;
        _waitForTurnTimer |= playsTurns && turnTimeout > 0;
    }

    void UpdateTurnDelay()
    {
        if (!_waitForTurnTimer)
        {
            return;
        }
        if (!_timerSuspended)
        {
            _turnTimer += Time.Delta;
        }
        _waitForTurnTimer = _ballOwner.HasBall && _turnTimer < turnTimeout;
    }

    public void Turn(bool mirror, float angle)
    {
        if (_blockInput || angle < MinTurn90Angle)
        {
            return;
        }
        _isMirrored = mirror;
        // Set before the trigger, because a state checks only on entry whether to play mirrored.
        animator.Set(PlaysMirrored, mirror);
        animator.Reset(StopRun);
        animator.SetTrigger(
            angle switch
            {
                >= MinTurn180Angle => Turn180,
                >= MinTurn135Angle => Turn135,
                _ => Turn90,
            }
        );
    }

    void StartFollowingCurves(ProceduralAnimation animation)
    {
        RememberStartPosition();
        _isMirrored ^= animation.SourceIsMirrored;
        _isTurning |= animation.RotationChange;
    }

    void FollowCurves(ProceduralAnimation animation, float time)
    {
        float side = _isMirrored ? -1 : 1;
        Position = GetPositionOnCurves(animation, time, side);
        if (animation.RotationChange)
        {
            Transform.Rotation = Maths.Yaw(startYaw + side * animation.YawAt(time));
        }
    }

    void StopFollowingCurves(ProceduralAnimation animation)
    {
        if (animation.RotationChange)
        {
            _isTurning = false;
            _waitingForTurning = false;
        }
        _isMirrored = false;
        animator.Set(PlaysMirrored, false);
    }

    void ResumeMovement()
    {
        const float SpeedAfterTurn = .8f;
        if (_wasStopped || !_agent.ResumeMovement())
        {
            return;
        }
        _hasPath = true;
        SetMovementAxis(1, 0, mirrored: false);
        _agent.PresetMovement(SpeedAfterTurn, 1, isMoving: true);
        _agent.MoveByDirection(_originalDirection, allowSprint: false);
    }
}
