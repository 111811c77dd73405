namespace Strikora.Minigames;

/// <summary>A race without the ball against a computer-controlled rival. Each player has a separate lane.</summary>
public sealed class EnemyRaceCareer : CourseChallenge
{
    const int StartScore = 1000;

    public required Transform cameraTarget;
    public required Obstacle[] obstacles;
    public required PratciseCheckpoint endCheckpoint;
    public required Transform enemyStartPosition;
    public required PratciseCheckpoint enemyEndCheckpoint;
    public required Obstacle[] enemyObstacles;

    /// <summary>Zones of the dummies at which the rival stops.</summary>
    public required PratciseCheckpoint[] enemyPanaks;

    RivalRunner rival = null!;
    Obstacle[] segments = [];

    /// <summary>Score of the first star. Below this score the race is lost.</summary>
    int MinScore => _pratcise.ChallengeDef()?.GetRank(0)?.Threshold ?? 0;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        var figure = AddOpponent();
        rival = new(figure, enemyObstacles, enemyEndCheckpoint.Transform, ReducedSpeedFraction)
        {
            DummyZones = enemyPanaks,
        };
        Ball.Object.SetActive(false);
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        FollowWithCamera(cameraTarget, Core.CameraModeHigherNoTiltWithOffset);
        segments = [.. obstacles, .. enemyObstacles];
        foreach (var segment in segments)
        {
            segment.Setup(this, _challengeType, obstacles.Contains(segment) ? Player.Transform : figure.Transform);
        }
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        Player.Controller.SetMaxSpeed(ReducedSpeedFraction);
        PlaceFigure(_enemyPlayer[0], enemyStartPosition);
        rival.Restart();
        foreach (var segment in segments)
        {
            segment.ResetAll();
        }
        endCheckpoint.WhiteColors();
        enemyEndCheckpoint.WhiteColors();
        _score = StartScore;
        _pratcise.UpdateScore(_score);
        MoveCameraTarget();
    }

    protected override void OnPlayerEnteredZone(PratciseCheckpoint zone)
    {
        if (zone.IntData == CourseZoneCode.Penalty)
        {
            MarkObstacleAsHit(zone);
            if (_challengeType != LevelChallengeType.Attempts)
            {
                Penalise(zone);
            }
            if (IsTimed ? SecondsLeft <= 0 : _challengeType == LevelChallengeType.Score && _score < MinScore)
            {
                Fail();
            }
        }
        else if (zone.IntData == CourseZoneCode.Finish)
        {
            Success();
        }
        else if (zone.IntData == CourseZoneCode.Border)
        {
            Fail();
        }
    }

    protected override void OnRivalEnteredZone(PratciseCheckpoint zone)
    {
        switch (zone.IntData)
        {
            case CourseZoneCode.Finish:
                Fail();
                break;
            case CourseZoneCode.Penalty:
                MarkObstacleAsHit(zone);
                break;
            case CourseZoneCode.RivalBorder:
                Success();
                break;
        }
    }

    protected override void UpdateAttempt()
    {
        foreach (var segment in segments)
        {
            segment.UpdateAll();
        }
        rival.EnemyWaypoints();
        if (TickTimer())
        {
            Fail();
        }
    }

    protected override void OnLateUpdate() => MoveCameraTarget();

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        endCheckpoint.ShowResult(success);
        enemyEndCheckpoint.ShowResult(!success);
    }

    static void MarkObstacleAsHit(PratciseCheckpoint zone)
    {
        zone.MarkUsed();
        zone.ParentObstacle?.PanakHit(zone.Transform);
    }

    /// <summary>
    /// Moves the camera's target along with the player, but close to the line between the lanes, so that both lanes are
    /// visible.
    /// </summary>
    void MoveCameraTarget() =>
        cameraTarget.Position = new(Player.Position.X, 0, Maths.Lerp(-5, 5, Player.Position.Z / 10));
}
