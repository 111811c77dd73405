namespace Strikora.Control;

// The dives of the user, who chooses side and moment of each.
partial class NewBrankarController
{
    /// <summary>How far aside the user's dives cover the goal: a ball close to the post is out of reach.</summary>
    const float UsersReach = 6;

    /// <summary>In a shoot-out less of it: those who kick there leave him no time.</summary>
    const float ShootoutReach = 5.5f;

    // A kicker who sees the user dive or walk before the kick still changes his mind, and aims at least so many degrees away.
    const float KickerReacts = .25f;
    const float AwayFromKeeper = 12;
    const float UnseenStep = 1;

    bool _isNoticed;

    public void JumpLeft() => HandleJumpByInput(mirror: false);

    public void JumpRight() => HandleJumpByInput(mirror: true);

    void HandleJumpByInput(bool mirror)
    {
        if (!(IsInIdleFull || IsInStrafing) || IsInJumpFull || HasBall)
        {
            return;
        }
        // The player chooses the side and the moment; the height is the goalkeeper's instinct.
        var entry = AimedAt;
        float aside = entry.X - Position.Z;
        bool isThere = Side == FieldSide.Left == mirror ? aside > 0 : aside < 0;
        if (GetAnimationByHash(DiveAt(entry.Y)) is not { } record)
        {
            return;
        }
        float reach = Match == null ? UsersReach : ShootoutReach;
        Dive.Choose(record, record.EventTime, isThere ? MathF.Min(MathF.Abs(aside), reach) : reach, isRight: false);
        StopCharacter();
        JumpAnimation(record.TypeParam, mirror, turnToFocus: false);
        if (isThere && !_isNoticed)
        {
            Run(GiveSideAway());
        }
    }

    /// <summary>Where on his line, and how high, the kicker's arrow points.</summary>
    Vector2 AimedAt
    {
        get
        {
            float toBall = (Ball.Instance?.Position.X ?? Position.X) - Position.X;
            var entry = PenaltyArrow.EntryOf(Host?.ShootingAngle ?? default, MathF.Abs(toBall));
            return entry with { X = MathF.Sign(toBall) * entry.X };
        }
    }

    /// <summary>The user's steps along the line. Whoever walks to where the arrow points is seen like an early dive.</summary>
    public override bool InputMovePlayerTo(Vector3 dest, bool allowSprint, bool isDirection, Action? callback = null)
    {
        bool isAiming = _isPenaltyMode && Host is { PenaltyArrow.arrow.Object.IsActive: true };
        if (isAiming && !_isNoticed && MathF.Abs(Position.Z) > UnseenStep && Position.Z * AimedAt.X > 0)
        {
            Run(GiveSideAway());
        }
        return base.InputMovePlayerTo(dest, allowSprint, isDirection, callback);
    }

    /// <summary>The arrow turns, so that the user sees that he went too early.</summary>
    IEnumerator<Wait> GiveSideAway()
    {
        _isNoticed = true;
        yield return Wait.Seconds(KickerReacts);
        _isNoticed = false;
        if (Ball.Instance?.Owner is { Type: FieldObjectType.FieldPlayer } && Host is { } host)
        {
            var aim = host.ShootingAngle;
            host.SetShootingArrow(-MathF.CopySign(MathF.Max(MathF.Abs(aim.X), AwayFromKeeper), aim.X), aim.Y);
        }
    }
}
