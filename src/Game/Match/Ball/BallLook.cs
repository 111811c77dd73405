namespace Strikora.Match;

/// <summary>Raises the drawn ball, which is larger than its collider so that it is seen from afar.</summary>
[Order(UpdateOrder.Default, UpdateOrder.LateBallLook)]
sealed class BallLook : Component
{
    public required Transform ball;

    protected override void OnLateUpdate() =>
        Transform.Place(ball.Position + new Vector3(0, Sheet.BallDrawnRadius - Sheet.BallRadius, 0), ball.Rotation);
}
