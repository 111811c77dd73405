namespace Strikora.Control;

/// <summary>How the computer's players play: the values of every match.</summary>
public static class ComputerPlay
{
    public static void Set(AI ai)
    {
        (ai.UpdateFrameTimeout, ai.UseSkipUpdateBall) = (2, true);
        ai.DefaultSettings = new() { UseMovementBoundaryRegions = true, HoldsLine = true, ActualRegionWeight = 5, ShotColumns = 8 };
    }

    public static void Set(GameSettings rules)
    {
        (rules.DirectPassHasReceiver, rules.ControlTime, rules.TackleFacesBall) = (true, .7f, true);
        (rules.AimError, rules.PowerError) = (7, .15f);
        rules.KeeperHolds = 30;
    }
}
