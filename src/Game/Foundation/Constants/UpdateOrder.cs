namespace Strikora.Foundation;

/// <summary>When a component class has its turn in a frame: low numbers first. Used as <c>[Order(UpdateOrder.Host)]</c>.</summary>
public static class UpdateOrder
{
    // Updates.
    public const int Joystick = -500;
    public const int Controls = -400;

    /// <summary>The match or the level.</summary>
    public const int Host = -300;
    public const int PlayerBodies = -200;
    public const int Controllers = -100;
    public const int Default = 0;
    public const int TeamAI = 50;

    // Late updates.
    public const int LateBall = -300;
    public const int LateCamera = -200;
    public const int LateFraming = -100;
    public const int LateBallLook = 1;

    /// <summary>Whatever lies on the grass under something goes where that is seen.</summary>
    public const int LateShadows = 2;

    /// <summary>Labels and markers that follow a place of the world, once the camera has moved.</summary>
    public const int LateMarkers = 10;
}
