namespace Strikora.Practice;

/// <summary>Pass to a team-mate while everybody stays in his zone. The receiver makes the next pass.</summary>
public sealed class PassPratcise : PratciseLevel
{
    /// <summary>Each figure's zone, with his index as its code.</summary>
    public required PratciseCheckpoint[] playersPos;

    /// <summary>A pass is under way.</summary>
    bool ballFree;
    bool fail;

    Vector3 Centre => playersPos.Aggregate(Vector3.Zero, (sum, zone) => sum + zone.Position) / playersPos.Length;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        foreach (var _ in playersPos)
        {
            AddPlayer();
        }
        UseButtons(LevelButtons.Pass);
        FreezeCamera(Centre);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        StopRoutines();
        foreach (var zone in playersPos)
        {
            var figure = _player[zone.IntData];
            if (first || fail || figure.HasBall)
            {
                PlaceFigure(figure, zone.Position, YawOn(zone));
            }
            else
            {
                Run(WalkBack(figure, zone));
            }
            zone.GreenColors();
        }
        if (first || !Ball.HasOwner)
        {
            GiveBallTo(Player);
        }
        ballFree = false;
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && soccerPlayer == _player[checkpoint.IntData].Object)
        {
            Fail();
            checkpoint.RedColors();
        }
    }

    protected override void UpdateAttempt()
    {
        ballFree |= Ball.IsMoving && !Ball.HasOwner;
        if (ballFree && (Ball.HasOwner || BallIsDead))
        {
            Report(success: Ball.HasOwner);
        }
    }

    protected override void AttemptEnded(bool success)
    {
        fail = !success;
        StopFigures(_player);
    }

    float YawOn(PratciseCheckpoint zone) => Maths.YawOf(Centre - zone.Position);

    IEnumerator<Wait> WalkBack(SoccerPlayer figure, PratciseCheckpoint zone)
    {
        figure.MoveAndChangeState(zone.Position, allowSprint: false);
        yield return Wait.While(() => figure.Controller.IsMoving);
        if (!figure.IsPlayerControlled)
        {
            figure.SetAngle(YawOn(zone));
        }
    }
}
