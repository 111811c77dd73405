namespace Strikora.Control;

// Whom he faces, and how he steps meanwhile.
partial class NewPlayerController
{
    // A defender faces the man on the ball inside the first, and keeps facing him up to the second.
    const float FocusNear = 20;
    const float FocusFar = 25;

    /// <summary>How quickly he turns to the man he faces, per second.</summary>
    const float FacingSpeed = 12;

    /// <summary>Seconds in which his steps change their way.</summary>
    const float StrafeDamping = .1f;

    /// <summary>So many times as fast as he runs he comes to his full steps aside.</summary>
    const float SideSteps = 3;

    BallOwner? _defenseTarget;
    bool _wasFocusing;

    /// <summary>The one whom he faces while he steps.</summary>
    internal virtual FieldObject? Faced => _defenseTarget.Alive();

    /// <summary>The user's man faces an opponent on the ball, but only if he stands before him. Nobody sprints meanwhile.</summary>
    protected virtual void Defend()
    {
        var attacker = FindAttacker();
        bool isBefore =
            attacker is not null && Vector3.Dot(attacker.Transform.Forward, Position - attacker.Position) > 0;
        _defenseTarget = isBefore && !Breath.IsAsked ? attacker : null;
    }

    /// <summary>An opponent on the ball who is near enough for the user's man to defend against him.</summary>
    protected BallOwner? FindAttacker()
    {
        if (
            !UserControls
            || HasBall
            || Ball.Instance?.Owner is not { Type: not FieldObjectType.Goalkeeper } holder
            || holder.ParentTeam == Player.ParentTeam
        )
        {
            _wasFocusing = false;
            return null;
        }
        _wasFocusing = (holder.Position - Position).Length() < (_wasFocusing ? FocusFar : FocusNear);
        return _wasFocusing ? holder : null;
    }

    /// <summary>How he steps while he faces somebody: forwards and to his right.</summary>
    protected virtual void UpdateSteps()
    {
        var steps = StepsAside
            ? new(
                Speed * Vector3.Dot(Transform.Forward, Turning.Wanted),
                MathF.Min(1, Speed * SideSteps) * Vector3.Dot(Transform.Right, Turning.Wanted)
            )
            : Vector2.Zero;
        animator.Damp(Signals.XDot, steps.X, StrafeDamping, Time.Delta);
        animator.Damp(Signals.ZDot, steps.Y, StrafeDamping, Time.Delta);
    }

    protected virtual bool StepsAside => _defenseTarget is not null;

    /// <summary>He keeps his face to somebody, whichever way he steps.</summary>
    protected virtual bool KeepsFacing() => _defenseTarget is not null;

    /// <summary>Turns him to the one he faces, over a moment.</summary>
    internal virtual void Face(Vector3 point) =>
        Turning.By(Turning.Off(Maths.YawOf(point - Position)) * MathF.Min(1, FacingSpeed * Time.Delta));
}
