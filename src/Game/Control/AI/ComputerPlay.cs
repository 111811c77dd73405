namespace Strikora.Control;

/// <summary>How the computer's players play: the values of every match.</summary>
public static class ComputerPlay
{
    public static void Set(AI ai)
    {
        (ai.UpdateFrameTimeout, ai.UseSkipUpdateBall) = (2, true);
        ai.DefaultSettings = new() { UseMovementBoundaryRegions = true };
    }

    public static void Set(GameSettings rules) { }
}
