namespace Strikora.Minigames;

/// <summary>
/// Free kicks at targets that give different points. A target that was hit disappears before the next shot.
/// </summary>
public abstract class GalleryGame : KickingGame
{
    public const int MissZoneCode = 0;
    public const int ZoneCodeToPointsFactor = 250;

    /// <summary>Seconds after the kick from which a ball slower than `MinBallSpeed` counts as a miss.</summary>
    const float MinShotSeconds = 2;
    const float MinBallSpeed = 4;

    /// <summary>Fraction of the ball's velocity that a target gets from a shot that only grazes it.</summary>
    const float GrazeVelocityFraction = .2f;

    static readonly Vector3 textOffsetAboveZone = new(0, 3, 0);

    public required Target[] targets;

    /// <summary>
    /// Whether this shot has already hit a target. In a race against the clock, each shot counts only once.
    /// </summary>
    bool _colliderHit;

    protected override float ShootingArrowElevationDegrees => GameBase.DefaultElevation;

    public static PratciseCheckpoint ZoneOf(Target target) =>
        target.Object.GetInChildren<PratciseCheckpoint>(includeInactive: true)!;

    public override void Restart(bool first)
    {
        base.Restart(first);
        _colliderHit = false;

        // Sets all targets up again once every one of them has been hit.
        bool setsUpAllTargets = first || Array.TrueForAll(targets, target => target.IsMarked);
        for (int i = 0; i < targets.Length; i++)
        {
            if (targets[i].IsMarked && !setsUpAllTargets)
            {
                targets[i].Object.SetActive(false);
                continue;
            }
            SetUpTarget(targets[i], i);
            var zone = ZoneOf(targets[i]);
            zone.StopParticles();
            zone.TargetImageActive(true);
            zone.Text?.Enabled = _challengeType == LevelChallengeType.Score;
        }
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || !station.WasKicked || soccerPlayer != Ball.Object)
        {
            return;
        }
        if (checkpoint.IntData <= MissZoneCode)
        {
            EndMissedShot();
        }
        else if (checkpoint.Object.GetInParents<Target>() is { IsMarked: false } target)
        {
            KnockOver(target);
            Count(checkpoint);
        }
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => EndMissedShot();

    protected abstract void SetUpTarget(Target target, int index);

    protected virtual void KnockOver(Target target)
    {
        target.IsMarked = true;
        var body = target.Get<RigidBody>()!;
        body.Velocity = GrazeVelocityFraction * BallVelocity;
        body.AngularVelocity = Vector3.Cross(Vector3.UnitY, body.Velocity) / 2;
        ZoneOf(target).PlayParticles();
        ZoneOf(target).TargetImageActive(false);
    }

    protected override void UpdateShot()
    {
        if (Ball.HasOwner || (endTimer > MinShotSeconds && BallVelocity.X < MinBallSpeed))
        {
            EndMissedShot();
        }
    }

    protected override void OnTimeUp() => Fail();

    void Count(PratciseCheckpoint zone)
    {
        if (_colliderHit)
        {
            return;
        }
        _colliderHit = true;
        _objectives++;
        if (_challengeType == LevelChallengeType.Score)
        {
            AddScore(zone.IntData * ZoneCodeToPointsFactor, zone.Position + textOffsetAboveZone);
        }
        else
        {
            _pratcise.CreateScoreText(zone.Position + textOffsetAboveZone, 1, PratciseCheckpoint.green);
        }
        GameSounds.PlayHit();
        Success(checkpoint: IsTimed);
    }

    /// <summary>Ends a missed shot. Against the clock, a miss only costs time.</summary>
    void EndMissedShot()
    {
        if (blockAll)
        {
            return;
        }
        if (IsTimed)
        {
            Restart(first: false);
            return;
        }
        _objectives++;
        Fail();
    }
}
