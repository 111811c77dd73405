namespace Strikora.CareerLevels;

/// <summary>The user passes from a fixed spot, just hard enough for the ball to come to rest in the zone.</summary>
public sealed class PassCareer2 : PratciseWithEmotions
{
    public required Transform startPosition;
    public required BallRestZones targets;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        OfferButtons(LevelButtons.Pass | LevelButtons.NoStick | LevelButtons.NoOpponents);
        FreezeCamera(Transform.Position);
        _pratcise.PlayerSelector.Show(false);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        RestartPlayerPosition(startPosition);
        targets.ShowZone(_pratcise.ActualObjectives, z: startPosition.Position.Z);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll)
        {
            targets.OnBallEnteredZone();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (targets.HasBallEnteredZone)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (IsLooseBallAtRest)
        {
            Report(success: targets.HasBallEnteredZone);
        }
    }

    protected override void OnAttemptEnded(bool success) => targets.CurrentZone.ShowResult(success);
}
