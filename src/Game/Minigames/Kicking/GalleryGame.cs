namespace Strikora.Minigames;

/// <summary>
/// Free kicks at targets. The code of a target's zone is its value. A target that was hit is gone from the next shot
/// on.
/// </summary>
public abstract class GalleryGame : KickingGame
{
    public const int MissZone = 0;
    public const int PointsPerCode = 250;

    /// <summary>
    /// Seconds after the kick from which a ball slower than `SpentSpeed` can't hit anything any more.
    /// </summary>
    const float SpentAfter = 2;
    const float SpentSpeed = 4;

    /// <summary>Fraction of the ball's velocity that a target gets from a shot that only grazes it.</summary>
    const float GrazeShare = .2f;

    static readonly Vector3 aboveZone = new(0, 3, 0);

    public required Target[] targets;

    /// <summary>
    /// Whether this shot has already hit a target. In a race against the clock, each shot counts only once.
    /// </summary>
    bool _colliderHit;

    protected override float Elevation => GameBase.UsualElevation;

    public static PratciseCheckpoint ZoneOf(Target target) =>
        target.Object.GetInChildren<PratciseCheckpoint>(inactiveToo: true)!;

    public override void Restart(bool first)
    {
        base.Restart(first);
        _colliderHit = false;

        // Shots that hit two targets can empty the gallery before the run is over.
        bool standsAnew = first || Array.TrueForAll(targets, target => target.IsMarked);
        for (int i = 0; i < targets.Length; i++)
        {
            if (targets[i].IsMarked && !standsAnew)
            {
                targets[i].Object.SetActive(false);
                continue;
            }
            Stand(targets[i], i);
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
        if (checkpoint.IntData <= MissZone)
        {
            Miss();
        }
        else if (checkpoint.Object.GetInParents<Target>() is { IsMarked: false } target)
        {
            Knock(target);
            Count(checkpoint);
        }
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Miss();

    /// <summary>Sets a target up for a shot.</summary>
    protected abstract void Stand(Target target, int index);

    protected virtual void Knock(Target target)
    {
        target.IsMarked = true;
        var body = target.Get<RigidBody>()!;
        body.Velocity = GrazeShare * BallVelocity;
        body.AngularVelocity = Vector3.Cross(Vector3.UnitY, body.Velocity) / 2;
        ZoneOf(target).PlayParticles();
        ZoneOf(target).TargetImageActive(false);
    }

    protected override void WatchShot()
    {
        if (Ball.HasOwner || (endTimer > SpentAfter && BallVelocity.X < SpentSpeed))
        {
            Miss();
        }
    }

    protected override void TimeIsUp() => Fail();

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
            AddScore(zone.IntData * PointsPerCode, zone.Position + aboveZone);
        }
        else
        {
            _pratcise.CreateScoreText(zone.Position + aboveZone, 1, PratciseCheckpoint.green);
        }
        GameSounds.Hit();
        Success(checkpoint: IsTimed);
    }

    /// <summary>Ends a missed shot. Against the clock, a miss only costs time.</summary>
    void Miss()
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
