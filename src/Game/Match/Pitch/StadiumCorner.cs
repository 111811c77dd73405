namespace Strikora.Match;

/// <summary>
/// One corner of the pitch, with the positions of camera, kicker and ball when a corner is taken there.
/// </summary>
/// <param name="CameraPosition">Camera position for users who see the match from the side of the pitch.</param>
public sealed record StadiumCorner(Transform CameraPosition, Transform PlayerPosition, Transform BallPosition)
{
    // Camera positions for users who see the match from behind their team, as attackers and as defenders of this goal.
    public required Transform AttackersView { get; init; }
    public required Transform DefendersView { get; init; }

    /// <summary>Position of the camera when a corner is taken here, and the number of its view.</summary>
    /// <param name="yaw">
    /// Yaw in degrees of the camera during play. Left stays left when play goes on after the corner.
    /// </param>
    public (Transform Mark, int Index) SeenFrom(float yaw)
    {
        var flag = BallPosition.Position;
        if (yaw == 0)
        {
            return (CameraPosition, flag.Z > 0 ? Core.CameraModeFarLine : Core.CameraModeCorner);
        }
        return MathF.Sign(yaw) == MathF.Sign(flag.X)
            ? (AttackersView, Core.CameraModeCorner)
            : (DefendersView, Core.CameraModeBehindOwnGoal);
    }
}
