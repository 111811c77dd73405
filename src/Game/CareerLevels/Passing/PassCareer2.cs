namespace Strikora.CareerLevels;

/// <summary>The user passes from a fixed spot, just hard enough for the ball to come to rest in the zone.</summary>
public sealed class PassCareer2 : PratciseWithEmotions
{
    public required Transform startPosition;
    public required RestingTargets targets;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        UseButtons(LevelButtons.Pass | LevelButtons.NoStick | LevelButtons.Unopposed);
        FreezeCamera(Transform.Position);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        RestartPlayerPosition(startPosition);
        targets.Open(_pratcise.ActualObjectives, z: startPosition.Position.Z);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll)
        {
            targets.Enter();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (targets.HoldsBall)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (BallIsDead)
        {
            Report(success: targets.HoldsBall);
        }
    }

    protected override void AttemptEnded(bool success) => targets.Current.ShowResult(success);
}
