namespace Strikora.CareerLevels;

/// <summary>The user must score from the shooting area, past a row of dummies that grows with each objective.</summary>
public sealed class ShootingCareer4 : PratciseWithEmotions
{
    public const int ShootingArea = 1;
    public const int DummyZone = 2;

    const float StartsBehindMiddle = 5;
    const int FirstDummies = 2;

    // The corners of the rectangle in which the row is placed.
    static readonly Vector2 least = new(77.5f, -5);
    static readonly Vector2 most = new(85, 5);

    public required Transform panaciTr;
    public required SceneObject[] panaci;

    /// <summary>The shooting area, which the player must not leave.</summary>
    public required PratciseCheckpoint failCheckpoint;

    /// <summary>Zone that shows where the ball has to go. It doesn't decide the attempt.</summary>
    public required PratciseCheckpoint pc;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        UseButtons(LevelButtons.Shoot | LevelButtons.Unopposed);
        Camera.Setup(Core.CameraModeDefault);
        Controls.LockJoystick(false);
        _pratcise.PlayerSelector.Show(false);
        ShowCourse(Player, failCheckpoint, pc);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        var spot = failCheckpoint.Position - Vector3.UnitX * StartsBehindMiddle;
        PlaceFigure(Player, spot, Maths.YawOf(new Vector3(Sheet.HalfLength, 0, 0) - spot));
        GiveBallTo(Player);
        for (int i = 0; i < panaci.Length; i++)
        {
            panaci[i].SetActive(i < FirstDummies + _pratcise.ActualObjectives);
        }
        panaciTr.Position = new(Chance.Range(least.X, most.X), 0, Chance.Range(least.Y, most.Y));
        failCheckpoint.GreenColors();
        pc.Light();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == DummyZone && soccerPlayer == Ball.Object)
        {
            Fail();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && checkpoint.IntData == ShootingArea && soccerPlayer == Player.Object)
        {
            failCheckpoint.RedColors();
            Fail();
        }
    }

    public override void CheckFlags(bool goal, bool behindGoal, bool aut) => Report(success: goal);

    protected override void UpdateAttempt()
    {
        if (BallCannotScore)
        {
            Fail();
        }
    }

    protected override void AttemptEnded(bool success)
    {
        StopPlayers(_player);
        pc.BurstOrRedden(success);
    }
}
