namespace Strikora.Control;

/// <summary>
/// How the computer's players play: the values of every match. `stage kickabout --set NAME=VALUE` tells what another one
/// does.
/// </summary>
public static class ComputerPlay
{
    public static void Set(AI ai)
    {
        (ai.UpdateFrameTimeout, ai.UseSkipUpdateBall) = (1, true);
        // Without a liking for the cell they chose last, players never stand still. Who sees no shot from afar walks round the
        // goalkeeper instead.
        ai.DefaultSettings = new() { UseMovementBoundaryRegions = true, ActualRegionWeight = 5, ShotColumns = 8 };
    }

    public static void Set(GameSettings rules)
    {
        // Else half of all passes are lost, and nobody has the ball long enough to be tackled.
        (rules.DirectPassHasReceiver, rules.ControlTime) = (true, .4f);
        // Else whoever runs straight at the goal gets there.
        rules.CutsOffCarrier = true;
        // Else hardly a shot misses, and no ball goes behind for a corner.
        (rules.AimError, rules.PowerError, rules.KeeperHolds) = (7, .15f, 30);
    }
}
