namespace Strikora.CareerLevels;

/// <summary>A pass across a lane in which walls of dummies slide past.</summary>
public abstract class PassPastWalls : PassExchange
{
    public const int Obstacle = 1;
    const float WallSpeed = 5;

    const float LaneEnd = 50;

    /// <summary>
    /// The x coordinate at which the first wall starts, in the way of the pass. The other walls are spread evenly over
    /// the lane.
    /// </summary>
    const float FirstX = -2;
    const float DummyGap = 1.8f;
    const int FewestDummies = 3;
    const int MostDummies = 6;

    public required PratciseCheckpoint[] walls;

    public static float HalfWidthOf(PratciseCheckpoint wall) => (wall.PanaciActive + 1) * DummyGap / 2;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        UseButtons(LevelButtons.Pass | LevelButtons.NoStick | LevelButtons.Unopposed);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        for (int i = 0; i < walls.Length; i++)
        {
            float x = Maths.Repeat(FirstX + 2 * LaneEnd * i / walls.Length + LaneEnd, 2 * LaneEnd) - LaneEnd;
            walls[i].Transform.Position = walls[i].Position with { X = x };
            Renew(walls[i]);
        }
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == Obstacle)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (ballFree && (Ball.HasOwner || BallIsDead))
        {
            Report(success: Receiver.HasBall);
        }
        UpdateWalls();
    }

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        foreach (var zone in playersPos)
        {
            zone.ShowResult(success);
        }
    }

    void UpdateWalls()
    {
        foreach (var wall in walls)
        {
            float x = wall.Position.X + WallSpeed * Time.Delta;
            if (x > LaneEnd)
            {
                Renew(wall);
                x = -x;
            }
            wall.Transform.Position = wall.Position with { X = x };
        }
    }

    /// <summary>Replaces a wall's dummies by a random number of new ones, which face the passer.</summary>
    void Renew(PratciseCheckpoint wall) =>
        wall.SetPanaci(Chance.Range(FewestDummies, MostDummies + 1), rotationDown: _pratcise.ActualObjectives != 1);
}
