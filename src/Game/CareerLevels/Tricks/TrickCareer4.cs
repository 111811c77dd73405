namespace Strikora.CareerLevels;

/// <summary>The player stops the goalkeeper by doing a trick in the zone, and then scores.</summary>
public sealed class TrickCareer4 : TrickShot
{
    SoccerPlayer keeper = null!;

    IBrankarController KeeperController => (IBrankarController)keeper.Controller;
    protected override bool IsPerformingTask => Player.Controller.IsSpecialMove;
    protected override bool MayShoot => IsTaskDone;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        keeper = AddKeeper(teamB);
    }

    protected override void ResetAttempt(bool first)
    {
        base.ResetAttempt(first);
        PlaceKeeper(keeper);
        KeeperController.DefaultCollider.Enabled = true;
    }

    protected override void OnTaskDone()
    {
        keeper.Controller.LockMovement(true);
        KeeperController.CompleteBlock = true;
        KeeperController.DefaultCollider.Enabled = false;
        keeper.Controller.StopCharacter(stopNav: true, force: false);
    }

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (keeper.HasBall)
        {
            Fail();
        }
    }
}
