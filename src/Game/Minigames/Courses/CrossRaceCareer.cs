using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>A run through several segments in a row: cones, dummies, coins, bars and a shot at a mini goal.</summary>
public sealed class CrossRaceCareer : CourseChallenge
{
    public const int BehindStartZoneCode = -3;

    const int PointsPerRewardZone = 100;
    const float RivalSpeedFraction = .55f;
    const float SecondsUntilKnockedConeDisappears = .5f;
    const float CameraTargetZ = -9;

    public required Transform cameraTarget;
    public required Obstacle[] obstacles;
    public required PratciseCheckpoint endCheckpoint;

    public required ParticleSystem rewardParticles;
    public bool _canSprint = true;

    /// <summary>
    /// Maximum points that the course can give. With 0, a run goes on even if it can't earn a star any more.
    /// </summary>
    public int maxScore;

    /// <summary>
    /// Lane of a computer-controlled rival; null if there is none. It is ignored on a course with a mini goal.
    /// </summary>
    public RivalLane? enemyLane;

    Obstacle[] segments = [];
    ObstacleMinigoal? minigoal;
    RivalRunner? rival;
    bool ballPickedUp;

    /// <summary>Whether the shot at the mini goal is over, with or without a goal.</summary>
    bool isShotOver;
    int pointsGained;

    bool IsForPoints => _challengeType == LevelChallengeType.Score;

    int MaxLostPointsForStar => IsForPoints ? maxScore - (_pratcise.ChallengeDef()!.GetRank(0)?.Threshold ?? 0) : 0;

    bool CannotEarnStar => maxScore > 0 && pointsGained - _score > MaxLostPointsForStar;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        minigoal = obstacles.OfType<ObstacleMinigoal>().LastOrDefault();
        segments = obstacles;
        Array.ForEach(obstacles, segment => segment.Setup(this, _challengeType, Player.Transform));
        if (minigoal == null && enemyLane is { Obstacles.Length: > 0 } lane)
        {
            var figure = AddOpponent();
            rival = new(figure, lane.Obstacles, lane.Finish.Transform, RivalSpeedFraction)
            {
                DummyZones =
                [
                    .. lane.Obstacles.OfType<ObstacleDummies>().SelectMany(segment => segment.BadCheckpoints),
                ],
            };
            segments = [.. obstacles, .. lane.Obstacles];
            Array.ForEach(lane.Obstacles, segment => segment.Setup(this, _challengeType, figure.Transform));
        }
        OfferButtons(
            LevelButtons.NoOpponents
                | (minigoal == null ? LevelButtons.None : LevelButtons.Shoot)
                | (_canSprint ? LevelButtons.Special : LevelButtons.None)
        );
        FollowWithCamera(cameraTarget, Core.CameraModeHigherNoTiltWithOffset);
    }

    public override void Restart(bool first)
    {
        StopCoroutines();
        base.Restart(first);
        pointsGained = 0;
        Player.Controller.SetMaxSpeed(ReducedSpeedFraction);
        Array.ForEach(segments, segment => segment.ResetAll());
        endCheckpoint.WhiteColors();
        if (rival != null)
        {
            PlaceFigure(_enemyPlayer[0], enemyLane!.Start);
            enemyLane.Finish.WhiteColors();
            rival.Restart();
        }
        ballPickedUp = false;
        isShotOver = minigoal == null;
        Ball.Object.SetActive(minigoal != null);
        if (minigoal != null)
        {
            ResetBall(minigoal.BallPosition.Position);
            Ball.ObtainCollider.Enabled = true;
        }
        UpdateCameraTarget();
    }

    /// <summary>Does nothing: the borders of the course decide when the ball is out.</summary>
    public override void CheckFlags(bool goal, bool behindGoal, bool aut) { }

    protected override void UpdateAttempt()
    {
        WatchBall();
        foreach (var segment in segments)
        {
            segment.UpdateAll();
        }
        rival?.EnemyWaypoints();
        if (TickTimer() || CannotEarnStar)
        {
            Fail();
        }
    }

    protected override void OnLateUpdate() => UpdateCameraTarget();

    protected override void OnPlayerEnteredZone(PratciseCheckpoint zone)
    {
        switch (zone)
        {
            case { CheckpointType: CheckpointType.Minigoal }:
                break;
            case { IntData: CourseZoneCode.Finish }:
                Success();
                break;
            case { IntData: CourseZoneCode.Reward }:
                Reward(zone);
                MarkCollected(zone);
                break;
            case { IntData: CourseZoneCode.Border or BehindStartZoneCode }:
            case { IntData: CourseZoneCode.Penalty, CheckpointType: CheckpointType.Gate }:
                Fail();
                break;
            case { IntData: CourseZoneCode.Penalty }:
                PenaliseObstacleHit(zone);
                break;
        }
    }

    protected override void OnRivalEnteredZone(PratciseCheckpoint zone)
    {
        switch (zone)
        {
            case { IntData: CourseZoneCode.Finish }:
                zone.RedColors();
                Fail();
                break;
            case { IntData: CourseZoneCode.Reward }:
                MarkCollected(zone);
                break;
            case { IntData: CourseZoneCode.Border }:
            case { IntData: CourseZoneCode.Penalty, CheckpointType: CheckpointType.Gate }:
                Success();
                break;
            case { IntData: CourseZoneCode.Penalty }:
                zone.MarkUsed();
                zone.ParentObstacle?.PanakHit(zone.Transform);
                break;
        }
    }

    protected override void OnBallEnteredZone(PratciseCheckpoint zone)
    {
        if (isShotOver)
        {
            return;
        }
        switch (zone)
        {
            case { IntData: CourseZoneCode.Reward, CheckpointType: CheckpointType.Minigoal }:
                Reward(zone);
                zone.Object.SetActive(false);
                EndShot();
                minigoal!.ObstacleState(fail: false);
                break;
            case { IntData: CourseZoneCode.Penalty, CheckpointType: CheckpointType.Minigoal } when Ball.HasOwner:
                Penalise(zone);
                EndShot();
                minigoal!.UpdateObstacle();
                break;
            case { IntData: CourseZoneCode.Border } when !Ball.HasOwner:
                EndMissedShot();
                break;
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        endCheckpoint.ShowResult(success);
    }

    static void MarkCollected(PratciseCheckpoint zone)
    {
        zone.IntData = CourseZoneCode.Used;
        zone.GreenColors();
        if (zone.CheckpointType == CheckpointType.Coin)
        {
            zone.Object.SetActive(false);
            zone.ParentObstacle?.UpdateObstacle();
        }
    }

    static IEnumerator<Wait> DisableCone(SceneObject cone)
    {
        yield return Wait.Seconds(SecondsUntilKnockedConeDisappears);
        cone.SetActive(false);
    }

    void Reward(PratciseCheckpoint zone)
    {
        GameSounds.PlayHit();
        rewardParticles.Transform.Position = zone.Position;
        rewardParticles.Play();
        if (IsForPoints)
        {
            pointsGained += PointsPerRewardZone;
            AddScore(
                PointsPerRewardZone,
                zone.Position + TextOffsetAboveZone * (zone.CheckpointType == CheckpointType.Coin ? 2 : 1)
            );
        }
    }

    void PenaliseObstacleHit(PratciseCheckpoint zone)
    {
        Penalise(zone);
        zone.ParentObstacle?.PanakHit(zone.Transform);
        if (zone.CheckpointType == CheckpointType.Cone && zone.Object.GetInParents<Target>() is { } cone)
        {
            Run(DisableCone(cone.Object));
        }
    }

    /// <summary>
    /// Watches the only shot at the mini goal. Once the player has shot or lost the ball, nobody can take it again.
    /// </summary>
    void WatchBall()
    {
        ballPickedUp |= Ball.HasOwner;
        if (!ballPickedUp || Ball.HasOwner)
        {
            return;
        }
        Ball.ObtainCollider.Enabled = false;
        if (!isShotOver && IsLooseBallAtRest)
        {
            EndMissedShot();
        }
    }

    void EndMissedShot()
    {
        EndShot();
        Ball.Object.SetActive(false);
        Penalise(minigoal!.Gate!.Transform.Position);
        minigoal.ObstacleState(fail: true);
    }

    void EndShot()
    {
        isShotOver = true;
        Ball.Owner?.GiveBall(null);
        Ball.HideTargetMarker();
        Ball.ObtainCollider.Enabled = false;
    }

    void UpdateCameraTarget() => cameraTarget.Position = new(Player.Position.X, 0, CameraTargetZ);
}
