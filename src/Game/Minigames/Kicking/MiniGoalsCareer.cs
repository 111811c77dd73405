namespace Strikora.Minigames;

/// <summary>
/// Free kicks over a box into mini goals, whose positions change for each shot. In a challenge for points, all goals
/// are open at once.
/// </summary>
public sealed class MiniGoalsCareer : KickingGame
{
    public const int ZoneCodeToPointsFactor = 250;
    public const float BigBoxSize = 2.8f;
    public const float SmallBoxSize = 1.7f;

    const float NearestGoalX = 50;
    const float GoalSpacing = 10;
    const float MissZoneDistanceBehindGoal = 8;
    const float TextHeightAboveGoal = 3;

    /// <summary>Seconds between a goal and the next shot, in a race against the clock.</summary>
    const float SecondsAfterGoal = .6f;

    /// <summary>Seconds for which the player may watch a shot that won't reach a goal.</summary>
    const float MinShotSeconds = 1.5f;

    /// <summary>
    /// The mini goals ("bránky" in Slovak), nearest first, and at the same index the zone inside each goal.
    /// </summary>
    public required Transform[] brankaTr;
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>Zone behind the farthest open goal. A ball that gets there has missed.</summary>
    public required PratciseCheckpoint missZone;

    /// <summary>The large box ("krabica" in Slovak) and the small one.</summary>
    public required Target krabica;
    public required Target smallKrabica;

    int numOfShots;
    float nearestOpenGoalX;

    /// <summary>Seconds between the kick and the goal; null while this shot hasn't scored.</summary>
    float? secondsUntilGoal;

    protected override float ShootingArrowElevationDegrees => GameBase.DefaultElevation;

    bool AreAllGoalsOpen => _challengeType == LevelChallengeType.Score;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        HideGoal();
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        numOfShots = first ? 0 : (numOfShots + 1) % MaxNumAttempts;
        secondsUntilGoal = null;
        PlaceGoals();
        if (AreAllGoalsOpen)
        {
            OpenAllGoals();
        }
        else
        {
            OpenSingleGoal(GameRandom.Range(0, brankaTr.Length));
        }
        foreach (var zone in checkpoints)
        {
            zone.StopParticles();
            zone.GreenColors();
            zone.Text?.Object.SetActive(AreAllGoalsOpen);
        }
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => EndShot();

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || soccerPlayer != Ball.Object || !station.WasKicked || secondsUntilGoal != null)
        {
            return;
        }
        if (checkpoint.IntData > 0)
        {
            Score(checkpoint);
        }
        else
        {
            EndShot();
        }
    }

    protected override void UpdateShot()
    {
        float restsAtX = Ball.Position.X + BallVelocity.X / PitchDimensions.BallDrag;
        bool fallsShort =
            endTimer > MinShotSeconds && (IsLooseBallAtRest || restsAtX > nearestOpenGoalX || BallVelocity.X >= 0);
        if (secondsUntilGoal is { } time ? endTimer > time + SecondsAfterGoal : fallsShort)
        {
            EndShot();
        }
    }

    protected override void OnTimeUp() => Fail();

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        if (!success)
        {
            Array.ForEach(checkpoints, zone => zone.RedColors());
        }
    }

    void Score(PratciseCheckpoint zone)
    {
        var above = zone.Position + Vector3.UnitY * TextHeightAboveGoal;
        secondsUntilGoal = endTimer;
        zone.PlayParticles();
        if (AreAllGoalsOpen)
        {
            AddScore(zone.IntData * ZoneCodeToPointsFactor, above);
        }
        else
        {
            _objectives++;
            _pratcise.CreateScoreText(above, 1, PratciseCheckpoint.green);
        }
        GameSounds.PlayHit();
        Success(checkpoint: IsTimed);
    }

    /// <summary>Ends a shot. Against the clock the next shot follows, otherwise the attempt has failed.</summary>
    void EndShot()
    {
        if (IsTimed && !blockAll)
        {
            Restart(first: false);
        }
        else
        {
            Fail();
        }
    }

    void PlaceGoals()
    {
        float z = GameRandom.Range(10f, 15f) * (GameRandom.Range(0, 2) == 0 ? -1 : 1);
        for (int i = 0; i < brankaTr.Length; i++)
        {
            PlaceGoal(brankaTr[i], NearestGoalX - GoalSpacing * i + GameRandom.Range(-5f, 0f), z);
            z = -MathF.Sign(z) * GameRandom.Range(5f, 10f);
        }
    }

    void PlaceGoal(Transform goal, float x, float z)
    {
        var position = new Vector3(x, 0, z);
        goal.SetPositionAndRotation(position, Maths.Yaw(Maths.YawOf(BallSpot - position)));
    }

    void OpenSingleGoal(int goalIndex)
    {
        for (int i = 0; i < brankaTr.Length; i++)
        {
            brankaTr[i].Object.SetActive(i == goalIndex);
        }
        bool isFar = goalIndex >= 2;
        (isFar ? smallKrabica : krabica).Object.SetActive(false);
        PlaceBox(isFar ? krabica : smallKrabica, brankaTr[goalIndex], distanceFraction: .4f);
        SetOpenGoalRange(brankaTr[goalIndex], brankaTr[goalIndex]);
    }

    void OpenAllGoals()
    {
        if (numOfShots is 2 or 4)
        {
            PlaceGoal(brankaTr[^1], brankaTr[^1].Position.X, GameRandom.Range(-5f, 5f));
        }
        PlaceBox(krabica, brankaTr[2], distanceFraction: .3f);
        PlaceBox(smallKrabica, brankaTr[1], distanceFraction: .6f);
        SetOpenGoalRange(brankaTr[0], brankaTr[^1]);
    }

    void SetOpenGoalRange(Transform nearest, Transform farthest)
    {
        nearestOpenGoalX = nearest.Position.X;
        missZone.Transform.Position = Vector3.UnitX * (farthest.Position.X - MissZoneDistanceBehindGoal);
    }

    /// <param name="distanceFraction">Fraction (0 to 1) of the distance from the ball's spot to the goal.</param>
    void PlaceBox(Target box, Transform goal, float distanceFraction)
    {
        float size = box == krabica ? BigBoxSize : SmallBoxSize;
        box.SetDefaultPos(
            Maths.Lerp(BallSpot, goal.Position, distanceFraction).WithY(size / 2),
            goal.Angles,
            blockMark: false
        );
    }
}
