namespace Strikora.Match;

/// <summary>
/// Raises the drawn ball, which is larger than its collider so that it is seen from afar. In flight it casts no shadow:
/// the blob below it tells its place, and two would leave that open.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.LateBallLook)]
sealed class BallLook : Component
{
    public required Transform ball;
    public required PropRenderer renderer;

    protected override void OnLateUpdate()
    {
        Transform.Place(ball.Position + new Vector3(0, Sheet.BallDrawnRadius - Sheet.BallRadius, 0), ball.Rotation);
        renderer.CastsShadow = ball.Position.Y < 2 * Sheet.BallDrawnRadius;
    }
}
