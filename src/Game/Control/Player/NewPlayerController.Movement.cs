namespace Strikora.Control;

// Running to a position, and stopping.
partial class NewPlayerController
{
    const float ShortestMove = .1f;

    // Squared distances at which a point counts as reached.
    const float ArrivedRunning = 2.25f;
    const float ArrivedWalking = 5;
    const float ArrivedSprinting = 15;

    /// <summary>
    /// Moves the player by the user's stick. If he is running to a pass, the stick must point elsewhere for a while
    /// before he obeys.
    /// </summary>
    public override bool InputMovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        if (PassRun.IsOn)
        {
            if (!PassRun.GivesWayTo(-dest.Flat().Unit()))
            {
                return false;
            }
            LockOnBall(false);
        }
        const float goesAside = .3f; // for a weaker push, the player stands
        var way = PastOwnGoal(-dest);
        if (way.Length() < goesAside)
        {
            return false;
        }
        Errand.Steer();
        return MovePlayerTo(-way, allowSprint, isDirection, callback);
    }

    public override bool MovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        var way = -dest.Flat();
        if (!isDirection)
        {
            dest.Y = defaultY;
            var left = dest - Position;
            if (left.LengthSquared() < ShortestMove * ShortestMove)
            {
                return false;
            }
            way = left.Flat().Unit();
        }
        Errand.Begin(isDirection ? null : dest, isDirection ? null : callback);
        Stride.Stir();
        if (!LockedMovement)
        {
            Stride.Run();
        }
        Turning.Steer(way);
        animator.Reset(Signals.Stop);
        if (CanChangeSpeed)
        {
            Stride.Accelerate(MathF.Min(1, way.LengthSquared()));
        }
        Turning.Follow(way);
        return true;
    }

    /// <summary>Lets the player run on to his destination, or after a pass that he has missed.</summary>
    void GoOn()
    {
        var ball = Ball.Instance;
        if (Errand.Place is { } place)
        {
            float limit =
                IsSprinting && !PassRun.IsOn ? ArrivedSprinting
                : IsWalking ? ArrivedWalking
                : ArrivedRunning;
            if ((place - Position).LengthSquared() < limit)
            {
                MovementPathReached();
                return;
            }
            bool runsToPass = PassRun.IsOn && ball is not null;
            MovePlayerTo(runsToPass ? ball!.MeetingPoint(Position) : place, allowSprint: false, isDirection: false);
        }
        else if (ball is not null && PassRun.HasMissed(ball))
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
        Errand.Follow(path, callback);
        return true;
    }

    /// <summary>Called when the player has reached his destination, or a point of his path.</summary>
    protected virtual void MovementPathReached()
    {
        Player.FinishMoving();
        Errand.End();
        if (Errand.Next() is { } next)
        {
            MovePlayerTo(next, allowSprint: false, isDirection: false);
        }
    }

    public override void LockOnBall(bool b)
    {
        if (b)
        {
            PassRun.Begin();
            return;
        }
        if (PassRun.IsOn && IsMoving)
        {
            Errand.End();
        }
        PassRun.End();
    }

    public override bool Walk()
    {
        if (Player.IsDummy)
        {
            return false;
        }
        Stride.Walk();
        return true;
    }

    public override void TurnTo(Vector3 target) => Turning.To(Maths.YawOf(target - Position));

    public override void RotatePlayer(float angle, float rotationSpeed) => Turning.Bend(angle, rotationSpeed);

    // ---- sprinting

    public override bool IsSprinting => Breath.IsSprinting;
    public override bool CanSprint => IsInIdle || IsInLocomotion;

    public override void Sprint(bool s) => Breath.Sprint(s);

    public override void UpdateSprint(bool on) => Breath.Update(on);

    public override void ResetSprintStamina() => Breath.Refill();

    /// <summary>
    /// When the user leaves a player, his sprint ends here, because the release of the user's button no longer reaches
    /// him.
    /// </summary>
    public override void SetIsPlayerControlled(bool c)
    {
        base.SetIsPlayerControlled(c);
        if (!c)
        {
            UpdateSprint(false);
        }
    }

    // ---- stopping

    /// <summary>
    /// Brakes the player as soon as neither the stick nor a destination leads him. A short push of the stick only turns
    /// him, unless he has begun something else meanwhile.
    /// </summary>
    void SlowDown()
    {
        if (Tricks.IsOn)
        {
            Errand.Steer(); // a trick carries the player on
        }
        bool isLed = Errand.IsSteered;
        if (!isLed && UserControls)
        {
            Turning.Rest();
        }
        isLed |= Errand.Place is not null;
        bool mayMove = Errand.HasEnded || UserControls || IsMoving;
        if (isLed || !mayMove)
        {
            if (!LockedMovement)
            {
                Stride.Remember();
            }
            return;
        }
        Stride.Brake();
        if (!Errand.HasEnded && Stride.WasShortPush() && !KeepsToLine && !LockedMovement && !Player.IsLocked)
        {
            Turning.To(Maths.YawOf(Turning.Wanted));
            animator[Signals.Angle] = 0;
        }
        if (!IsMoving)
        {
            Errand.Settle();
        }
    }

    public bool StopCharacter() => StopCharacter(stopNav: true, force: false);

    public override bool StopCharacter(bool stopNav, bool force)
    {
        if (Player.IsDummy)
        {
            return false;
        }
        Errand.LeavePath();
        if (IsStopping || IsStoppingTransition)
        {
            return false;
        }
        Player.FinishMoving();
        UpdateSprint(false);
        Errand.Cancel();
        Stride.End();
        LockOnBall(false);
        bool cutsShort = force && !IsInIdleFull;
        if (cutsShort)
        {
            animator.Pull(stopNav ? Signals.ForceStop : Signals.Stop);
            DropAction();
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
        // The last run must not fade out, or the player would take another step.
        animator.Reset(Signals.ForceStop);
        animator.Play(FigureLayer.Base, "Idle");
        for (int layer = FigureLayer.WithBall; layer < animator.Machine.Layers.Count; layer++)
        {
            CutOff(layer);
        }
        Errand.Cancel();
        Errand.Settle();
        Stride.Halt();
        Breath.Update(false);
        Knock.End();
        SetRotation(yaw);
    }

    /// <summary>Ends the action in a layer at once. A player who lies on the grass is on his feet again.</summary>
    void CutOff(int layer)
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

    public override void ForceStop() => animator.Pull(Signals.ForceStop);
}
