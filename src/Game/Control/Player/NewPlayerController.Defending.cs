namespace Strikora.Control;

// Which opponent a defender faces, and how he steps meanwhile.
partial class NewPlayerController
{
    // Distances in units from the opponent with the ball at which a defender begins to face him, and stops facing him.
    const float FocusStartDistance = 20;
    const float FocusEndDistance = 25;

    /// <summary>Exponential rate per second at which a defender turns to the opponent whom he faces.</summary>
    const float FacingSpeed = 12;

    /// <summary>Seconds over which a defender's steps change direction.</summary>
    const float StrafeChangeSeconds = .1f;

    /// <summary>Multiplies a player's speed to the side, so that side steps reach full speed sooner than a run.</summary>
    const float SideStepSpeedFactor = 3;

    BallOwner? _defenseTarget;
    bool _wasFocusing;

    /// <summary>Whom or what the player keeps facing while he steps; null if nobody.</summary>
    internal virtual FieldObject? FacedObject => _defenseTarget.IfAlive();

    /// <summary>
    /// Makes the user's player face an opponent with the ball, if he stands in front of that opponent and isn't asked
    /// to sprint.
    /// </summary>
    protected virtual void Defend()
    {
        var attacker = FindAttacker();
        bool isBefore =
            attacker is not null && Vector3.Dot(attacker.Transform.Forward, Position - attacker.Position) > 0;
        _defenseTarget = isBefore && !SprintStamina.IsSprintRequested ? attacker : null;
    }

    /// <summary>Returns an opponent with the ball who is near enough for the user's player to defend against him.</summary>
    protected BallOwner? FindAttacker()
    {
        if (
            !IsUserControlled
            || HasBall
            || Ball.Instance?.Owner is not { Type: not FieldObjectType.Goalkeeper } holder
            || holder.ParentTeam == Player.ParentTeam
        )
        {
            _wasFocusing = false;
            return null;
        }
        _wasFocusing = (holder.Position - Position).Length() < (_wasFocusing ? FocusEndDistance : FocusStartDistance);
        return _wasFocusing ? holder : null;
    }

    /// <summary>Sets how fast the player steps forwards and to his right while he faces somebody.</summary>
    protected virtual void UpdateStrafeSpeeds()
    {
        var steps = IsSideStepping
            ? new(
                Speed * Vector3.Dot(Transform.Forward, Turning.WantedDirection),
                MathF.Min(1, Speed * SideStepSpeedFactor) * Vector3.Dot(Transform.Right, Turning.WantedDirection)
            )
            : Vector2.Zero;
        animator.SetDamped(FigureParameters.StrafeForwardSpeed, steps.X, StrafeChangeSeconds, Time.Delta);
        animator.SetDamped(FigureParameters.StrafeRightSpeed, steps.Y, StrafeChangeSeconds, Time.Delta);
    }

    protected virtual bool IsSideStepping => _defenseTarget is not null;

    /// <summary>Whether the player keeps facing somebody, whatever direction he steps in.</summary>
    protected virtual bool IsFacingSomebody() => _defenseTarget is not null;

    /// <summary>Turns the player towards a point within a moment.</summary>
    internal virtual void TurnTowards(Vector3 point) =>
        Turning.RotateBy(Turning.DegreesTo(Maths.YawOf(point - Position)) * MathF.Min(1, FacingSpeed * Time.Delta));
}
