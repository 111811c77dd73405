namespace Strikora.Control;

// How the player runs to a position, and stops.
partial class NewPlayerController
{
    const float MinMoveDistance = .1f;

    // Squared distances in units at which a running, walking or sprinting player has arrived.
    const float RunningArrivalDistanceSquared = 2.25f;
    const float WalkingArrivalDistanceSquared = 5;
    const float SprintingArrivalDistanceSquared = 15;

    /// <summary>
    /// Moves the player by the user's stick. If he is running to a pass, the stick must point elsewhere for a while
    /// before he obeys.
    /// </summary>
    public override bool InputMovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        if (RunToPass.IsActive)
        {
            if (!RunToPass.ObeysStick(-dest.Flat().Normalised()))
            {
                return false;
            }
            LockOnBall(false);
        }
        const float goesAside = .3f; // smallest push to the side that still moves a player right before his own goal
        var way = AvoidOwnGoal(-dest);
        if (way.Length() < goesAside)
        {
            return false;
        }
        MovementOrder.NoteSteering();
        return MovePlayerTo(-way, allowSprint, isDirection, callback);
    }

    public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        var way = -dest.Flat();
        if (!isDirection)
        {
            dest.Y = defaultY;
            var left = dest - Position;
            if (left.LengthSquared() < MinMoveDistance * MinMoveDistance)
            {
                return false;
            }
            way = left.Flat().Normalised();
        }
        MovementOrder.Start(isDirection ? null : dest, isDirection ? null : callback);
        SpeedControl.ResetInactivity();
        if (!LockedMovement)
        {
            SpeedControl.Run();
        }
        Turning.SetWantedDirection(way);
        animator.Reset(FigureParameters.Stop);
        if (CanChangeSpeed)
        {
            SpeedControl.Accelerate(MathF.Min(1, way.LengthSquared()));
        }
        Turning.LeanOrPivot(way);
        return true;
    }

    /// <summary>Keeps the player running: to his destination, or after the ball if he has missed a pass.</summary>
    void ContinueMovement()
    {
        var ball = Ball.Instance;
        if (MovementOrder.Destination is { } place)
        {
            float limit =
                IsSprinting && !RunToPass.IsActive ? SprintingArrivalDistanceSquared
                : IsWalking ? WalkingArrivalDistanceSquared
                : RunningArrivalDistanceSquared;
            if ((place - Position).LengthSquared() < limit)
            {
                MovementPathReached();
                return;
            }
            bool runsToPass = RunToPass.IsActive && ball is not null;
            MovePlayerTo(runsToPass ? ball!.MeetingPoint(Position) : place, allowSprint: false, isDirection: false);
        }
        else if (ball is not null && RunToPass.HasMissed(ball))
        {
            MovePlayerTo(ball.MeetingPoint(Position), allowSprint: false, isDirection: false);
        }
    }

    public override bool MovePlayerOnPath(Vector3[] path, bool force, Action? callback = null)
    {
        if (path.Length == 0 || !MovePlayerTo(path[0], allowSprint: false, isDirection: false))
        {
            return false;
        }
        MovementOrder.SetPath(path, callback);
        return true;
    }

    /// <summary>Called when the player has reached his destination, or a point of his path.</summary>
    protected virtual void MovementPathReached()
    {
        Player.FinishMoving();
        MovementOrder.Finish();
        if (MovementOrder.TakeNextPoint() is { } next)
        {
            MovePlayerTo(next, allowSprint: false, isDirection: false);
        }
    }

    public override void LockOnBall(bool on)
    {
        if (on)
        {
            RunToPass.Begin();
            return;
        }
        if (RunToPass.IsActive && IsMoving)
        {
            MovementOrder.Finish();
        }
        RunToPass.End();
    }

    public override bool Walk()
    {
        if (Player.IsDummy)
        {
            return false;
        }
        SpeedControl.Walk();
        return true;
    }

    public override void TurnTo(Vector3 target) => Turning.TurnTo(Maths.YawOf(target - Position));

    public override void RotatePlayer(float angle, float rotationSpeed) =>
        Turning.TurnWhileRunning(angle, rotationSpeed);

    // ---- sprinting

    public override bool IsSprinting => SprintStamina.IsSprinting;
    public override bool CanSprint => IsInIdle || IsInLocomotion;

    public override void Sprint(bool on) => SprintStamina.Sprint(on);

    public override void UpdateSprint(bool on) => SprintStamina.Update(on);

    public override void ResetSprintStamina() => SprintStamina.Refill();

    /// <summary>
    /// Ends the player's sprint when the user switches to another player, because the release of the button only reaches the
    /// new one.
    /// </summary>
    public override void SetIsPlayerControlled(bool isControlled)
    {
        base.SetIsPlayerControlled(isControlled);
        if (!isControlled)
        {
            UpdateSprint(false);
        }
    }

    // ---- stopping

    /// <summary>
    /// Brakes the player as soon as neither the stick nor a destination leads him. A short push of the stick only turns him.
    /// </summary>
    void SlowDown()
    {
        if (Tricks.IsDoingTrick)
        {
            MovementOrder.NoteSteering(); // a trick keeps the player running as if the user pushed the stick
        }
        bool isLed = MovementOrder.IsSteered;
        if (!isLed && IsUserControlled)
        {
            Turning.ResetHeading();
        }
        isLed |= MovementOrder.Destination is not null;
        bool mayMove = MovementOrder.HasEnded || IsUserControlled || IsMoving;
        if (isLed || !mayMove)
        {
            if (!LockedMovement)
            {
                SpeedControl.NoteHighestSpeed();
            }
            return;
        }
        SpeedControl.Brake();
        if (
            !MovementOrder.HasEnded
            && SpeedControl.WasShortPush()
            && !StaysOnGoalLine
            && !LockedMovement
            && !Player.IsLocked
        )
        {
            Turning.TurnTo(Maths.YawOf(Turning.WantedDirection));
            animator[FigureParameters.TurnAngle] = 0;
        }
        if (!IsMoving)
        {
            MovementOrder.NoteStanding();
        }
    }

    public bool StopCharacter() => StopCharacter(stopNav: true, force: false);

    public override bool StopCharacter(bool stopNav, bool force)
    {
        if (Player.IsDummy)
        {
            return false;
        }
        MovementOrder.LeavePath();
        if (IsStopping || IsStoppingTransition)
        {
            return false;
        }
        Player.FinishMoving();
        UpdateSprint(false);
        MovementOrder.Cancel();
        SpeedControl.EndRun();
        LockOnBall(false);
        bool cutsShort = force && !IsInIdleFull;
        if (cutsShort)
        {
            animator.SetTrigger(stopNav ? FigureParameters.ForceStop : FigureParameters.Stop);
            CancelAction();
        }
        Turning.Straighten();
        return cutsShort;
    }

    public override void StopCharacterAfter(bool force) => StopCharacter(stopNav: true, force);

    /// <summary>Ignores the time, because the player's clips slow him down gradually anyway.</summary>
    public override void StopCharacterAfter(float time, bool force) => StopCharacterAfter(force);

    public override void StandStill(float yaw)
    {
        StopCharacter(stopNav: true, force: true);
        // The run ends at once. If it faded out, the player would take another step.
        animator.Reset(FigureParameters.ForceStop);
        animator.Play(FigureLayer.Base, "Idle");
        for (int layer = FigureLayer.WithBall; layer < animator.Machine.Layers.Count; layer++)
        {
            EndLayerAction(layer);
        }
        MovementOrder.Cancel();
        MovementOrder.NoteStanding();
        SpeedControl.Halt();
        SprintStamina.Update(false);
        TackleRecovery.End();
        SetRotation(yaw);
    }

    /// <summary>Ends the action in a layer at once. A player who lies on the grass is on his feet again.</summary>
    void EndLayerAction(int layer)
    {
        if (!IsEmpty(animator.Seen(layer).Hash))
        {
            animator.Play(layer, "None");
        }
    }

    /// <summary>Turns the player at once, and cancels the turn that he was making.</summary>
    public override void SetRotation(float angleY)
    {
        base.SetRotation(angleY);
        Turning.Reset();
    }

    public override void ForceStop() => animator.SetTrigger(FigureParameters.ForceStop);
}
