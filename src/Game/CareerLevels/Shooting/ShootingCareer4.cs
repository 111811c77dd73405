namespace Strikora.CareerLevels;

/// <summary>The user must score from the shooting area, past a row of dummies that grows with each objective.</summary>
public sealed class ShootingCareer4 : PratciseWithEmotions
{
    public const int ShootingAreaCode = 1;
    public const int DummyZoneCode = 2;

    const float StartDistanceBehindAreaCentre = 5;
    const int InitialDummyCount = 2;

    // Corners of the rectangle in which the row of dummies is placed.
    static readonly Vector2 minDummyRowPosition = new(77.5f, -5);
    static readonly Vector2 maxDummyRowPosition = new(85, 5);

    public required Transform panaciTr;
    public required SceneObject[] panaci;

    /// <summary>The shooting area, which the player must not leave.</summary>
    public required PratciseCheckpoint failCheckpoint;

    /// <summary>Green zone that marks the goal as the target. It doesn't affect the result.</summary>
    public required PratciseCheckpoint pc;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        OfferButtons(LevelButtons.Shoot | LevelButtons.NoOpponents);
        Camera.Setup(Core.CameraModeDefault);
        Controls.LockJoystick(false);
        _pratcise.PlayerSelector.Show(false);
        ShowCourse(Player, failCheckpoint, pc);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        var spot = failCheckpoint.Position - Vector3.UnitX * StartDistanceBehindAreaCentre;
        PlaceFigure(Player, spot, Maths.YawOf(new Vector3(PitchDimensions.HalfLength, 0, 0) - spot));
        GiveBallTo(Player);
        for (int i = 0; i < panaci.Length; i++)
        {
            panaci[i].SetActive(i < InitialDummyCount + _pratcise.ActualObjectives);
        }
        panaciTr.Position = new(
            GameRandom.Range(minDummyRowPosition.X, maxDummyRowPosition.X),
            0,
            GameRandom.Range(minDummyRowPosition.Y, maxDummyRowPosition.Y)
        );
        failCheckpoint.GreenColors();
        pc.ShowAsTarget();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == DummyZoneCode && soccerPlayer == Ball.Object)
        {
            Fail();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && checkpoint.IntData == ShootingAreaCode && soccerPlayer == Player.Object)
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

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        pc.ShowShotResult(success);
    }
}
