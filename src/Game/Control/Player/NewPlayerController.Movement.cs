namespace Strikora.Control;

partial class NewPlayerController
{
    const float RestSpeed = .01f;

    /// <summary>Up to this speed he doesn't turn yet.</summary>
    const float LeastTurningSpeed = .1f;
    const float ShortestMove = .1f;

    // Above this speed he turns more slowly, by the factor times his speed.
    const float SprintTurnFrom = 1.4f;
    const float SprintTurnFactor = 1.54f;

    // Cosines between the stick and the heading that follows it: below the first a sprint ends, below the second he pivots.
    const float SprintCosine = .9f;
    const float PivotCosine = .95f;

    /// <summary>The cosine within which the stick counts as unchanged since the pass.</summary>
    const float SameDirectionCosine = .7f;

    /// <summary>0 stands, 1 runs, 2 sprints.</summary>
    protected float _speed;
    float _tempVelocity;
    float maxSpeed;

    /// <summary>The share of full speed that the last request asked for.</summary>
    float _tempSpeed;
    float _speedMul = 1;
    float _maxSpeedAchieved;
    float _direction;
    float _angle;

    /// <summary>Where he wants to head, and the heading that follows the user's stick there.</summary>
    protected Vector3 _desiredDir = Vector3.UnitZ;
    Vector3 _timedDir = Vector3.UnitZ;
    float _turnDot = 1;

    bool _isRunning;
    bool _isWalking;
    bool lockedMovement;
    protected bool _hasTarget;
    protected bool _hadTarget;
    protected bool _sprintIsAllowed;
    protected bool _blockInput;
    Vector3 _moveTarget;
    bool _lockedOnBall;

    /// <summary>Seconds for which he keeps running to a pass although the stick points elsewhere.</summary>
    const float PassPatience = .8f;

    /// <summary>The stick's direction at the pass; zero once it has been released.</summary>
    Vector3? _passDirection;
    long _lastInputFrame;
    float _steeringAwaySeconds;

    bool _hasInput;
    bool _hadInput;
    float _inactivityTimer;

    readonly Queue<Vector3> _movementPath = new();
    Action? _pathFinishedCallback;
    Action? _movementCallback;

    public override bool LockedMovement => lockedMovement;

    public override void LockMovement(bool m) => lockedMovement = m;

    public override void SetLockedTurnSpeed(float f) => lockedTurnSpeed = Math.Clamp(f, 0, 10);

    public override void SetMaxSpeed(float m) => _speedMul = Maths.Clamp01(m);

    public override void SetAnimSpeed(float s) => animator[Signals.AnimationSpeed] = Math.Clamp(s, .1f, 2);

    public override float Speed => _speed;
    public override float DefaultY => defaultY;
    public override bool IsMoving => _speed > RestSpeed;
    public override bool IsWalking => _isWalking;
    public override bool IsInactive => _inactivityTimer > InactiveAfter;

    public override Vector3 LookDirection
    {
        get => lockedMovement || !(_hasInput || _hadInput) ? Transform.Forward : _desiredDir;
        set { }
    }

    protected bool HasBall => _player.HasBall;
    bool UserControls => _player.IsPlayerControlled;

    public override bool InputMovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        if (_lockedOnBall && !BreaksBallLock(-dest.Flat().Unit()))
        {
            return false;
        }
        _hasInput = true;
        return MovePlayerTo(dest, allowSprint, isDirection, callback);
    }

    /// <summary>A stick still held as it was for the pass is ignored; one that keeps pointing elsewhere releases the lock.</summary>
    bool BreaksBallLock(Vector3 way)
    {
        bool held = Time.Frame - _lastInputFrame <= 2;
        _lastInputFrame = Time.Frame;
        _passDirection = held ? _passDirection ?? way : Vector3.Zero;
        _steeringAwaySeconds =
            Vector3.Dot(way, _passDirection.Value) > SameDirectionCosine ? 0 : _steeringAwaySeconds + Time.Delta;
        if (_steeringAwaySeconds < PassPatience)
        {
            return false;
        }
        LockOnBall(false);
        return true;
    }

    public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        if (_blockInput)
        {
            return false;
        }
        var place = Position;
        if (!isDirection)
        {
            dest.Y = defaultY;
            if ((dest - place).LengthSquared() < ShortestMove * ShortestMove)
            {
                return false;
            }
        }
        _inactivityTimer = 0;
        if (!lockedMovement)
        {
            _isRunning = true;
        }
        _direction = 0;
        _tempSpeed = 0;
        _hasTarget = false;
        _hadTarget = false;

        var heading = (isDirection ? -dest : dest - place).Flat();
        if (!isDirection)
        {
            _hasTarget = true;
            _moveTarget = dest;
            _movementCallback = callback ?? _movementCallback;
            heading = heading.Unit();
        }
        Steer(heading, allowSprint);
        animator.Reset(Signals.Stop);
        MeasureTurn(heading);
        if (CanChangeSpeed)
        {
            Accelerate();
        }
        UpdateTurnParameters();
        return true;
    }

    /// <summary>The user's figure follows his stick over a moment; the computer's turns to its heading at once.</summary>
    void Steer(Vector3 heading, bool allowSprint)
    {
        _desiredDir = heading.Unit();
        if (!UserControls || _isPenaltyMode)
        {
            _timedDir = _desiredDir;
            _turnDot = 1;
            _sprintIsAllowed = allowSprint;
            if (Type == FieldObjectType.FieldPlayer)
            {
                _turnTo = null;
            }
            return;
        }
        float off = Maths.SignedAngle(_timedDir, _desiredDir, Vector3.UnitY);
        float part = MathF.Min(1, (lockedMovement ? lockedTurnSpeed : turnSpeed) * Time.Delta);
        _timedDir = Vector3.Transform(_timedDir, Maths.Yaw(off * part));
        _turnDot = Vector3.Dot(_timedDir, _desiredDir);
        if (_turnDot < SprintCosine && _isSprinting)
        {
            UpdateSprint(false);
        }
    }

    /// <summary>Derives the requested speed, the angle still to turn and the lean from the wanted heading.</summary>
    void MeasureTurn(Vector3 heading)
    {
        _tempSpeed = MathF.Min(1, heading.LengthSquared());
        var forward = Transform.Forward.Flat().Unit();
        if (!IsInPivotFull)
        {
            _angle = Math.Clamp(Maths.SignedAngle(forward, heading, Vector3.UnitY), -179, 179);
        }
        _direction = (1 - Maths.Clamp01(Vector3.Dot(forward, _desiredDir))) * MathF.Sign(_angle);
    }

    void Accelerate()
    {
        float smooth =
            _isPenaltyMode ? accelerationPenaltyMode
            : HasBall ? accelerationWBall
            : acceleration;
        maxSpeed = (_isSprinting && stamina > 0 ? 2 : 1) * _speedMul * _player.Haste * UnderHighBall();
        if (movementPenaltyWithBall > 0 && HasBall)
        {
            maxSpeed *= movementPenaltyWithBall;
        }
        if (RunsAtHoldingKeeper)
        {
            maxSpeed = 0;
        }
        _speed = Maths.SmoothDamp(
            _speed,
            _tempSpeed * (_isWalking ? walkingMaxSpeed : maxSpeed),
            ref _tempVelocity,
            smooth,
            Time.Delta
        );
    }

    /// <summary>The share of his pace at which he gets to where a pass comes down. If he is early he slows down, or he would run past it.</summary>
    float UnderHighBall()
    {
        const float brakes = 4;
        const float least = .2f;
        const float inTime = .25f;
        if (!_lockedOnBall || _ball.Alive() is not { IsMoving: true, CanBeFocused: false } ball)
        {
            return 1;
        }
        float left = (ball.Target - Position).Flat().Length();
        bool isEarly = ball.SecondsTo(ball.Target) > left / Sheet.RunningPace + inTime;
        return isEarly ? Math.Clamp(left / brakes, least, 1) : 1;
    }

    /// <summary>Leans into the curve, or turns on the spot with the ball.</summary>
    void UpdateTurnParameters()
    {
        bool wait = false;
        if (_speed <= LeastTurningSpeed)
        {
            animator[Signals.Direction] = 0;
            animator[Signals.Angle] = 0;
            _angle = 0;
        }
        else if (HasBall && Type == FieldObjectType.FieldPlayer)
        {
            bool pivoting = IsInPivotFull;
            animator[Signals.Angle] = pivoting ? 0 : _angle; // one turn at a time
            if (TurnIsObsolete)
            {
                animator.Pull(Signals.EndTurn);
            }
            if (MathF.Abs(_angle) > MinAngleToPivot)
            {
                animator[Signals.Direction] = 0;
                _angle = 0;
                wait = !pivoting && _turnDot < PivotCosine;
            }
            else if (pivoting)
            {
                animator[Signals.Direction] = 0;
                _angle = 0;
            }
            else
            {
                animator.Damp(Signals.Direction, _direction, locomotionDirectionSpeedWBall, Time.Delta);
                RotatePlayer(_angle, rotSpeed);
            }
        }
        else
        {
            animator.Damp(Signals.Direction, _direction, locomotionDirectionSpeed, Time.Delta);
            RotatePlayer(_angle, rotSpeed);
            animator[Signals.Angle] = 0;
        }
        animator.Set(Signals.WaitForTurn, wait);
    }

    /// <summary>In the middle of a turn he already faces where he is sent now, or the other way round is clearly shorter.</summary>
    bool TurnIsObsolete
    {
        get
        {
            const float reached = 10;
            const float longestWay = 200;
            if (!IsInIdlePivot && !IsInLocomotionPivot)
            {
                return false;
            }
            float right = AngleTo(Maths.YawOf(_desiredDir));
            return Maths.Repeat(FigureStates.LeftTurns.Has(states[FigureLayer.Base]) ? -right : right, 360)
                is < reached
                    or > longestWay;
        }
    }

    public override void TurnTo(Vector3 target) => _turnTo = Maths.YawOf(target - Position);

    public override void RotatePlayer(float angle, float rotationSpeed)
    {
        if (
            lockedMovement
            || IsInPivotFull
            || _isPenaltyMode
            || (Type == FieldObjectType.Goalkeeper && !HasBall)
            || IsDown
        )
        {
            return;
        }
        float share = _speed > SprintTurnFrom ? rotationSpeed / (_speed * SprintTurnFactor) : rotationSpeed;
        Transform.Rotation = Maths.Yaw(Transform.Angles.Y + Time.Delta * angle * share);
        _angle = 0;
    }

    // ---- paths

    public override bool MovePlayerOnPath(Vector3[] path, bool force, Action? callback = null)
    {
        if (force)
        {
            _blockInput = false;
        }
        if (path.Length == 0)
        {
            return false;
        }
        if (path.Length < 2)
        {
            return MovePlayerTo(path[0], allowSprint: false, isDirection: false, callback);
        }
        _movementPath.Clear();
        foreach (var point in path)
        {
            _movementPath.Enqueue(point);
        }
        _pathFinishedCallback = callback;
        return MovePlayerTo(_movementPath.Dequeue(), allowSprint: false, isDirection: false, MovementPathReached);
    }

    protected virtual void MovementPathReached()
    {
        if (_movementPath.Count == 0)
        {
            return;
        }
        bool last = _movementPath.Count == 1;
        MovePlayerTo(
            _movementPath.Dequeue(),
            allowSprint: false,
            isDirection: false,
            last ? _pathFinishedCallback : MovementPathReached
        );
    }

    public override void LockOnBall(bool b)
    {
        if (_lockedOnBall && !b && _speed > RestSpeed)
        {
            _hasTarget = false;
            _hadTarget = true;
        }
        if (b && !_lockedOnBall)
        {
            _passDirection = null;
            _lastInputFrame = Time.Frame;
            _steeringAwaySeconds = 0;
        }
        _lockedOnBall = b;
    }

    public override bool Walk()
    {
        if (_player.IsDummy || _blockInput)
        {
            return false;
        }
        _isWalking = true;
        return true;
    }

    // ---- stopping

    public bool StopCharacter() => StopCharacter(stopNav: true, force: false);

    public override bool StopCharacter(bool stopNav, bool force)
    {
        if (_player.IsDummy)
        {
            return false;
        }
        _movementPath.Clear();
        if (IsStopping || IsStoppingTransition)
        {
            return false;
        }
        _player.FinishMoving();
        _isRunning = false;
        _sprintIsAllowed = false;
        _turnBeforeZakrok = false;
        UpdateSprint(false);
        _isWalking = false;
        _wasFocusing = false;
        _hasTarget = false;
        _direction = 0;
        _angle = 0;
        _maxSpeedAchieved = 0;
        LockOnBall(false);
        _movementCallback = null;

        bool stopped = false;
        if (force && !IsInIdleFull)
        {
            _waitToCelebrate = false;
            animator.Pull(stopNav ? Signals.ForceStop : Signals.Stop);
            DropPendingAction();
            EndTrick();
            _player.SafeUnlock();
            stopped = true;
        }
        animator[Signals.Angle] = 0;
        animator[Signals.Direction] = 0;
        animator.Set(Signals.WaitForTurn, false);
        return stopped;
    }

    public override void StopCharacterAfter(bool force)
    {
        if (stopCharacterAfterRelease > 0)
        {
            StopCharacterAfter(stopCharacterAfterRelease, force);
        }
        else
        {
            StopCharacter(stopNav: true, force);
        }
    }

    /// <summary>Ignores the time: this controller brakes through its animations anyway.</summary>
    public override void StopCharacterAfter(float time, bool force) => StopCharacter(stopNav: true, force);

    public override void StandStill(float yaw)
    {
        StopCharacter(stopNav: true, force: true);
        // No step of his last run dies away.
        animator.Reset(Signals.ForceStop);
        animator.Play(FigureLayer.Base, "Idle");
        _speed = 0;
        _tempVelocity = 0;
        _hasTarget = false;
        _hadTarget = false;
        _isTackled = false;
        _sprintTimer = 0;
        Sprint(false);
        ToggleColliders(true);
        SetRotation(yaw);
    }

    /// <summary>Whoever is placed for a set piece forgets the turn that he was about to make.</summary>
    public override void SetRotation(float angleY)
    {
        base.SetRotation(angleY);
        _turnTo = null;
        _timedDir = Transform.Forward;
        _desiredDir = Transform.Forward;
    }

    public override void ForceStop() => animator.Pull(Signals.ForceStop);
}
