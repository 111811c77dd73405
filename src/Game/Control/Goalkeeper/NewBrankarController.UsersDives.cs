namespace Strikora.Control;

// The dives of the user's goalkeeper. The user chooses the side and the moment of each.
partial class NewBrankarController
{
    /// <summary>
    /// Distance in units to the side that the user's dives cover. A ball close to the post is out of reach.
    /// </summary>
    const float UserDiveReach = 6;

    /// <summary>
    /// Distance in units to the side that the user's dives cover in a shoot-out. It is smaller, so that most penalties still
    /// go in.
    /// </summary>
    const float ShootoutDiveReach = 5.5f;

    // If the user's goalkeeper moves early, by more than `MaxUnnoticedStep` units, the kicker aims elsewhere after
    // `KickerReactionSeconds`, by at least `MinRedirectDegrees`.
    const float KickerReactionSeconds = .25f;
    const float MinRedirectDegrees = 12;
    const float MaxUnnoticedStep = 1;

    bool _hasKickerNoticed;

    public void JumpLeft() => HandleJumpByInput(mirror: false);

    public void JumpRight() => HandleJumpByInput(mirror: true);

    void HandleJumpByInput(bool mirror)
    {
        if (!(IsInIdleFull || IsInStrafing) || IsInJumpFull || HasBall)
        {
            return;
        }
        // The user chooses only the side and the moment. The height is that of the shot.
        var entry = KickerAimPoint;
        float aside = entry.X - Position.Z;
        bool isThere = Side == FieldSide.Left == mirror ? aside > 0 : aside < 0;
        if (GetAnimationByHash(DiveForHeight(entry.Y)) is not { } record)
        {
            return;
        }
        float reach = Match == null ? UserDiveReach : ShootoutDiveReach;
        Dive.ChooseDive(
            record,
            record.EventTime,
            isThere ? MathF.Min(MathF.Abs(aside), reach) : reach,
            isCorrect: false
        );
        StopCharacter();
        JumpAnimation(record.TypeParam, mirror, turnToFocus: false);
        if (isThere && !_hasKickerNoticed)
        {
            Run(RedirectKicker());
        }
    }

    /// <summary>Where on the goal line, and how high, the kicker's arrow points.</summary>
    Vector2 KickerAimPoint
    {
        get
        {
            float toBall = (Ball.Instance?.Position.X ?? Position.X) - Position.X;
            var entry = PenaltyArrow.GetGoalEntryPoint(Host?.ShootingAngle ?? default, MathF.Abs(toBall));
            return entry with { X = MathF.Sign(toBall) * entry.X };
        }
    }

    /// <summary>
    /// Moves the goalkeeper along his line by the user's stick. If he steps to where the kicker aims, the kicker reacts as
    /// he does to an early dive.
    /// </summary>
    public override bool InputMovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        bool isAiming = _isPenaltyMode && Host is { PenaltyArrow.arrow.Object.IsActive: true };
        if (
            isAiming
            && !_hasKickerNoticed
            && MathF.Abs(Position.Z) > MaxUnnoticedStep
            && Position.Z * KickerAimPoint.X > 0
        )
        {
            Run(RedirectKicker());
        }
        return base.InputMovePlayerTo(dest, allowSprint, isDirection, callback);
    }

    /// <summary>Turns the kicker's arrow to the other side, which shows the user that he moved too early.</summary>
    IEnumerator<Wait> RedirectKicker()
    {
        _hasKickerNoticed = true;
        yield return Wait.Seconds(KickerReactionSeconds);
        _hasKickerNoticed = false;
        if (Ball.Instance?.Owner is { Type: FieldObjectType.FieldPlayer } && Host is { } host)
        {
            var aim = host.ShootingAngle;
            host.SetShootingArrow(-MathF.CopySign(MathF.Max(MathF.Abs(aim.X), MinRedirectDegrees), aim.X), aim.Y);
        }
    }
}
