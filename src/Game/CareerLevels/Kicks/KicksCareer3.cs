namespace Strikora.CareerLevels;

/// <summary>A goalkeeper's kick that must come to rest in a zone far up the pitch.</summary>
public sealed class KicksCareer3 : PratciseWithEmotions
{
    const float SpotScatter = 14.5f;
    const float TargetScatter = 23;

    public required FreeKickStation station;
    public required RestingTargets targets;

    Vector3 defaultPos;

    /// <summary>The goal behind him, which stands before the camera while he aims.</summary>
    static SceneObject Goal => Stadium.Instance!.Branka(FieldSide.Right).Transform.Parent!.Object;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        defaultPos = station.ballPosition.Position;
        var keeper = AddKeeper(teamA);
        // He only kicks: he neither reacts to his own ball nor walks back into his goal.
        ((IBrankarController)keeper.Controller).CompleteBlock = true;
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        station.ballPosition.Position = defaultPos + Vector3.UnitZ * Chance.Range(-SpotScatter, SpotScatter);
        station.SetUpShot(this);
        targets.Open(_pratcise.ActualObjectives, z: Chance.Range(-TargetScatter, TargetScatter));
        Goal.SetActive(false);
    }

    public override void Next() => station.Kicked(openPlay: true);

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && soccerPlayer == Ball.ObtainCollider!.Object)
        {
            targets.Enter();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (targets.HoldsBall && soccerPlayer == Ball.ObtainCollider!.Object)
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
        // The camera swings past the goal, and sees it again from aside.
        if (!IsGoalInPicture)
        {
            Goal.SetActive(true);
        }
        if (BallIsDead || Ball.HasOwner)
        {
            Report(success: targets.HoldsBall);
        }
    }

    /// <summary>Or would be, if it were there.</summary>
    bool IsGoalInPicture =>
        _pratcise.framing.lens.View.Sees(
            low: new(Sheet.HalfLength, 0, -Sheet.GoalWidth / 2),
            high: new(Sheet.HalfLength, Sheet.GoalHeight, Sheet.GoalWidth / 2)
        );

    protected override void AttemptEnded(bool success)
    {
        StopPlayers(_player);
        targets.Current.ShowResult(success);
    }
}
