namespace Strikora.Match;

/// <summary>One corner of the pitch, with the positions of camera, kicker and ball when a corner is taken there.</summary>
/// <param name="CameraPosition">Camera position for users who see the match from the side of the pitch.</param>
public sealed record StadiumCorner(Transform CameraPosition, Transform PlayerPosition, Transform BallPosition)
{
    // Camera positions for the view from behind the user's team, when it attacks this goal and when it defends it.
    public required Transform AttackersCamera { get; init; }
    public required Transform DefendersCamera { get; init; }

    /// <summary>Position of the camera for a corner that is taken here, and number of the view to switch to.</summary>
    /// <param name="playYaw">Yaw in degrees of the camera during play. The corner is shown from the same side.</param>
    public (Transform Mark, int Index) CameraFor(float playYaw)
    {
        var flag = BallPosition.Position;
        if (playYaw == 0)
        {
            return (CameraPosition, flag.Z > 0 ? Core.CameraModeFarTouchline : Core.CameraModeCorner);
        }
        return MathF.Sign(playYaw) == MathF.Sign(flag.X)
            ? (AttackersCamera, Core.CameraModeCorner)
            : (DefendersCamera, Core.CameraModeBehindOwnGoal);
    }
}
