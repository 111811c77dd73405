using Strikora.Foundation.Look;

namespace Strikora.Minigames;

/// <summary>
/// A level in which the player dribbles to the finish past walking guards, while a red wall closes in from behind.
/// </summary>
public sealed class DeathOfWall : PratciseWithEmotions
{
    const float WallSpeed = 10;
    const float GuardSpeedFraction = .5f;

    public required Transform startPos;
    public required PratciseCheckpoint wall;

    /// <summary>The finish, followed by the red zones of the course.</summary>
    public required PratciseCheckpoint[] checkpoints;

    /// <summary>The zone that moves with each guard, and the two ends of each guard's path.</summary>
    public required PratciseCheckpoint[] movingCheckpoints;
    public required Transform[] fromPos;
    public required Transform[] toPos;
    public required Effects[] arrows;

    SoccerPlayer[] badPlayers = [];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        badPlayers = [.. movingCheckpoints.Select(_ => CreateFigure(teamB))];
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        Controls.LockJoystick(false);
        Camera.Setup(Core.CameraModeDefaultNoTiltWithOffset);
        Camera.SetTarget(Player.Transform);
        _pratcise.PlayerSelector.Show(false);
        ShowCourse([Player, movingCheckpoints[0], .. wall.Object.GetAllInChildren<PropRenderer>()]);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            GuideArrows.Show(arrows);
        }
        RestartPlayerPosition(startPos);
        RedWall.Reset(wall);
        for (int i = 0; i < badPlayers.Length; i++)
        {
            PlaceFigure(badPlayers[i], fromPos[i].Position, Maths.YawOf(toPos[i].Position - fromPos[i].Position));
            movingCheckpoints[i].Transform.Position = fromPos[i].Position;
        }
        checkpoints[0].GreenColors();
    }

    public override void Play()
    {
        GuideArrows.FadeOut(arrows);
        base.Play();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (soccerPlayer == Player.Object)
        {
            Report(success: checkpoint.IntData == CourseZoneCode.Finish);
        }
    }

    protected override void UpdateAttempt()
    {
        for (int i = 0; i < badPlayers.Length; i++)
        {
            var guard = badPlayers[i];
            if (!guard.Controller.IsMoving)
            {
                guard.MoveAndChangeState(FartherEndOfPath(i), allowSprint: false);
                guard.Controller.SetMaxSpeed(GuardSpeedFraction);
            }
            movingCheckpoints[i].Transform.Position = guard.Position.Flat();
        }
        RedWall.Advance(wall, WallSpeed, badPlayers);
    }

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        StopPlayers(badPlayers);
        checkpoints[0].ShowResult(success);
    }

    Vector3 FartherEndOfPath(int guard)
    {
        var position = badPlayers[guard].Position;
        var start = fromPos[guard].Position;
        var end = toPos[guard].Position;
        return Vector3.Distance(position, start) < Vector3.Distance(position, end) ? end : start;
    }
}
