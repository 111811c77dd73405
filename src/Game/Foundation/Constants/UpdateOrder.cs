namespace Strikora.Foundation;

/// <summary>
/// Order in which the component classes are updated within a frame, lower numbers first. Used as
/// <c>[Order(UpdateOrder.MatchOrLevel)]</c>.
/// </summary>
public static class UpdateOrder
{
    // Order of the normal updates.
    public const int Joystick = -500;
    public const int Controls = -400;

    public const int MatchOrLevel = -300;
    public const int Footballers = -200;
    public const int PlayerControllers = -100;
    public const int Default = 0;
    public const int TeamAI = 50;

    // Order of the late updates.
    public const int BallLateUpdate = -300;
    public const int CameraLateUpdate = -200;
    public const int LevelCameraLateUpdate = -100;
    public const int VisibleBallLateUpdate = 1;

    /// <summary>Shadows and marks on the grass. They follow players and ball, which have already moved by then.</summary>
    public const int ShadowsLateUpdate = 2;

    /// <summary>
    /// Labels and markers that follow a position in the world. They are updated after the camera has moved.
    /// </summary>
    public const int MarkersLateUpdate = 10;
}
