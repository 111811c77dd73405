namespace Strikora.CareerLevels;

/// <summary>A goalkeeper's kick, after which the ball must come to rest in a distant zone.</summary>
public sealed class KicksCareer3 : PratciseWithEmotions
{
    const float MaxKickSpotOffsetZ = 14.5f;
    const float MaxTargetZoneOffsetZ = 23;

    public required FreeKickStation station;
    public required BallRestZones targets;

    Vector3 defaultPos;

    /// <summary>
    /// The goal behind the goalkeeper. It is hidden while the user aims, since it stands in front of the camera.
    /// </summary>
    static SceneObject Goal => Stadium.Instance!.Branka(FieldSide.Right).Transform.Parent!.Object;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        defaultPos = station.ballPosition.Position;
        var keeper = AddKeeper(teamA);
        // Keeps the goalkeeper from reacting to the kicked ball and from walking back into the goal.
        ((IBrankarController)keeper.Controller).CompleteBlock = true;
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        station.ballPosition.Position =
            defaultPos + Vector3.UnitZ * GameRandom.Range(-MaxKickSpotOffsetZ, MaxKickSpotOffsetZ);
        station.SetUpShot(this);
        targets.ShowZone(_pratcise.ActualObjectives, z: GameRandom.Range(-MaxTargetZoneOffsetZ, MaxTargetZoneOffsetZ));
        Goal.SetActive(false);
    }

    public override void Next() => station.HandleKick(openPlay: true);

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && soccerPlayer == Ball.ObtainCollider!.Object)
        {
            targets.OnBallEnteredZone();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (targets.HasBallEnteredZone && soccerPlayer == Ball.ObtainCollider!.Object)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (!station.WasKicked)
        {
            return;
        }
        // The goal is shown again as soon as the moving camera no longer points at it.
        if (!IsGoalInPicture)
        {
            Goal.SetActive(true);
        }
        if (IsLooseBallAtRest || Ball.HasOwner)
        {
            Report(success: targets.HasBallEnteredZone);
        }
    }

    /// <summary>Whether the goal would be in the picture if it weren't hidden.</summary>
    bool IsGoalInPicture =>
        _pratcise.cameraFraming.camera.View.Sees(
            low: new(PitchDimensions.HalfLength, 0, -PitchDimensions.GoalWidth / 2),
            high: new(PitchDimensions.HalfLength, PitchDimensions.GoalHeight, PitchDimensions.GoalWidth / 2)
        );

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        targets.CurrentZone.ShowResult(success);
    }
}
