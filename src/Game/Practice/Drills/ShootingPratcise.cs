namespace Strikora.Practice;

/// <summary>
/// The player fetches the ball, carries it into the zone, and shoots from there into the half of the goal that is lit.
/// </summary>
public sealed class ShootingPratcise : PratciseWithEmotions
{
    public const int ShootingZoneCode = 1;
    public const int TargetZoneCode = 2;
    public const int MissZoneCode = 3;

    public required Transform playerPos;
    public required Transform ballPos;
    public required PratciseCheckpoint shootCheckpoint;
    public required PratciseCheckpoint leftSide;
    public required PratciseCheckpoint rightSide;

    /// <summary>Whether the player has carried the ball into the shooting zone and is still there.</summary>
    bool inCheckpoint;
    bool wasPicked;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        OfferButtons(LevelButtons.Shoot | LevelButtons.NoOpponents);
        Camera.Setup(Core.CameraModeDefault);
        ShowCourse(Player, leftSide, rightSide);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        inCheckpoint = false;
        wasPicked = false;
        ResetBall(ballPos.Position);
        PlaceFigure(Player, playerPos);

        bool isRightLit = GameRandom.Range(0, 2) == 1;
        leftSide.Object.SetActive(!isRightLit);
        rightSide.Object.SetActive(isRightLit);
        leftSide.WhiteColors();
        rightSide.WhiteColors();
        shootCheckpoint.WhiteColors();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == ShootingZoneCode && IsCarrier(soccerPlayer))
        {
            inCheckpoint = true;
            checkpoint.GreenColors();
        }
        else if (checkpoint.IntData != ShootingZoneCode && soccerPlayer == Ball.Object)
        {
            // A player who carries the ball into the goal has left the shooting zone, so the attempt fails.
            Report(success: checkpoint.IntData == TargetZoneCode && inCheckpoint);
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == ShootingZoneCode && IsCarrier(soccerPlayer))
        {
            inCheckpoint = false;
            checkpoint.WhiteColors();
        }
    }

    /// <summary>Does nothing for a goal, since the zones inside the goal decide whether the shot counts.</summary>
    public override void CheckFlags(bool goal, bool behindGoal, bool aut)
    {
        if (!goal)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (wasPicked && !Ball.HasOwner && (BallCannotScore || !inCheckpoint))
        {
            Fail();
        }
        wasPicked |= Ball.HasOwner;
    }

    protected override void OnAttemptEnded(bool success)
    {
        leftSide.ShowResult(success);
        rightSide.ShowResult(success);
        shootCheckpoint.ShowResult(success);
        StopPlayers(_player);
    }

    bool IsCarrier(SceneObject figure) => !blockAll && figure == Player.Object && Player.HasBall;
}
