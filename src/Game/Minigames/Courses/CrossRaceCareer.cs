using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>A run through several segments in a row: cones, dummies, coins, bars and a shot at a mini goal.</summary>
public sealed class CrossRaceCareer : CourseChallenge
{
    public const int LaneEnd = -3;

    const int RewardPoints = 100;
    const float RivalPace = .55f;
    const float ConeSeconds = .5f;
    const float CameraZ = -9;

    public required Transform cameraTarget;
    public required Obstacle[] obstacles;
    public required PratciseCheckpoint endCheckpoint;

    /// <summary>Particles that burst where the player gets a reward.</summary>
    public required ParticleSystem sparkle;
    public bool _canSprint = true;

    /// <summary>
    /// Maximum points that the course can give. If set, a run ends as soon as it can't earn a star any more.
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
    bool ballIsSettled;
    int scoreWon;

    bool IsForPoints => _challengeType == LevelChallengeType.Score;

    int MaxScoreLost => IsForPoints ? maxScore - (_pratcise.ChallengeDef()!.GetRank(0)?.Threshold ?? 0) : 0;

    bool HasLostTooMuch => maxScore > 0 && scoreWon - _score > MaxScoreLost;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        minigoal = obstacles.OfType<ObstacleMinigoal>().LastOrDefault();
        segments = obstacles;
        Array.ForEach(obstacles, segment => segment.Setup(this, _challengeType, Player.Transform));
        if (minigoal == null && enemyLane is { Obstacles.Length: > 0 } lane)
        {
            var figure = AddOpponent();
            rival = new(figure, lane.Obstacles, lane.Finish.Transform, RivalPace)
            {
                Dummies = [.. lane.Obstacles.OfType<ObstacleDummies>().SelectMany(segment => segment.BadCheckpoints)],
            };
            segments = [.. obstacles, .. lane.Obstacles];
            Array.ForEach(lane.Obstacles, segment => segment.Setup(this, _challengeType, figure.Transform));
        }
        UseButtons(
            LevelButtons.Unopposed
                | (minigoal == null ? LevelButtons.None : LevelButtons.Shoot)
                | (_canSprint ? LevelButtons.Special : LevelButtons.None)
        );
        Follow(cameraTarget, Core.CameraModeHigherNoTiltWithOffset);
    }

    public override void Restart(bool first)
    {
        StopRoutines();
        base.Restart(first);
        scoreWon = 0;
        Player.Controller.SetMaxSpeed(ReducedPace);
        Array.ForEach(segments, segment => segment.ResetAll());
        endCheckpoint.WhiteColors();
        if (rival != null)
        {
            PlaceFigure(_enemyPlayer[0], enemyLane!.Start);
            enemyLane.Finish.WhiteColors();
            rival.Restart();
        }
        ballPickedUp = false;
        ballIsSettled = minigoal == null;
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
        if (TickTimer() || HasLostTooMuch)
        {
            Fail();
        }
    }

    protected override void OnLateUpdate() => UpdateCameraTarget();

    protected override void RunnerEntered(PratciseCheckpoint zone)
    {
        switch (zone)
        {
            case { CheckpointType: CheckpointType.Minigoal }:
                break;
            case { IntData: CourseCode.Finish }:
                Success();
                break;
            case { IntData: CourseCode.Reward }:
                Reward(zone);
                Collect(zone);
                break;
            case { IntData: CourseCode.Border or LaneEnd }:
            case { IntData: CourseCode.Penalty, CheckpointType: CheckpointType.Gate }:
                Fail();
                break;
            case { IntData: CourseCode.Penalty }:
                Bump(zone);
                break;
        }
    }

    protected override void RivalEntered(PratciseCheckpoint zone)
    {
        switch (zone)
        {
            case { IntData: CourseCode.Finish }:
                zone.RedColors();
                Fail();
                break;
            case { IntData: CourseCode.Reward }:
                Collect(zone);
                break;
            case { IntData: CourseCode.Border }:
            case { IntData: CourseCode.Penalty, CheckpointType: CheckpointType.Gate }:
                Success();
                break;
            case { IntData: CourseCode.Penalty }:
                zone.UseUp();
                zone.ParentObstacle?.PanakHit(zone.Transform);
                break;
        }
    }

    protected override void BallEntered(PratciseCheckpoint zone)
    {
        if (ballIsSettled)
        {
            return;
        }
        switch (zone)
        {
            case { IntData: CourseCode.Reward, CheckpointType: CheckpointType.Minigoal }:
                Reward(zone);
                zone.Object.SetActive(false);
                SettleBall();
                minigoal!.ObstacleState(fail: false);
                break;
            case { IntData: CourseCode.Penalty, CheckpointType: CheckpointType.Minigoal } when Ball.HasOwner:
                Penalise(zone);
                SettleBall();
                minigoal!.UpdateObstacle();
                break;
            case { IntData: CourseCode.Border } when !Ball.HasOwner:
                MissShot();
                break;
        }
    }

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        endCheckpoint.ShowResult(success);
    }

    static void Collect(PratciseCheckpoint zone)
    {
        zone.IntData = CourseCode.Used;
        zone.GreenColors();
        if (zone.CheckpointType == CheckpointType.Coin)
        {
            zone.Object.SetActive(false);
            zone.ParentObstacle?.UpdateObstacle();
        }
    }

    static IEnumerator<Wait> DisableCone(SceneObject cone)
    {
        yield return Wait.Seconds(ConeSeconds);
        cone.SetActive(false);
    }

    void Reward(PratciseCheckpoint zone)
    {
        GameSounds.Hit();
        sparkle.Transform.Position = zone.Position;
        sparkle.Play();
        if (IsForPoints)
        {
            scoreWon += RewardPoints;
            AddScore(RewardPoints, zone.Position + AboveZone * (zone.CheckpointType == CheckpointType.Coin ? 2 : 1));
        }
    }

    void Bump(PratciseCheckpoint zone)
    {
        Penalise(zone);
        zone.ParentObstacle?.PanakHit(zone.Transform);
        if (zone.CheckpointType == CheckpointType.Cone && zone.Object.GetInParents<Target>() is { } cone)
        {
            Run(DisableCone(cone.Object));
        }
    }

    /// <summary>
    /// Watches the only shot at the mini goal. Once the player has lost the ball or shot, nobody can take the ball
    /// again.
    /// </summary>
    void WatchBall()
    {
        ballPickedUp |= Ball.HasOwner;
        if (!ballPickedUp || Ball.HasOwner)
        {
            return;
        }
        Ball.ObtainCollider.Enabled = false;
        if (!ballIsSettled && BallIsDead)
        {
            MissShot();
        }
    }

    void MissShot()
    {
        SettleBall();
        Ball.Object.SetActive(false);
        Penalise(minigoal!.Gate!.Transform.Position);
        minigoal.ObstacleState(fail: true);
    }

    void SettleBall()
    {
        ballIsSettled = true;
        Ball.Owner?.GiveBall(null);
        Ball.HideTargetMarker();
        Ball.ObtainCollider.Enabled = false;
    }

    void UpdateCameraTarget() => cameraTarget.Position = new(Player.Position.X, 0, CameraZ);
}
