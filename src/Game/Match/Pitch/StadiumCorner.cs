namespace Strikora.Match;

/// <summary>One corner flag: where everybody and everything is when a corner is taken there.</summary>
/// <param name="CameraPosition">For whoever sees the match from the side.</param>
public sealed record StadiumCorner(Transform CameraPosition, Transform PlayerPosition, Transform BallPosition)
{
    // For whoever looks along the pitch: towards this goal, or away from it.
    public required Transform AttackersView { get; init; }
    public required Transform DefendersView { get; init; }

    /// <summary>The place for the camera, and the number of its preset.</summary>
    /// <param name="yaw">The way one looks while play is on: left stays left when it goes on.</param>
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
