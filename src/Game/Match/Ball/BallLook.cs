namespace Strikora.Match;

/// <summary>The ball is drawn larger than physics knows it, so that it is seen from afar: it has to lie that much higher.</summary>
[Order(UpdateOrder.Default, UpdateOrder.LateBallLook)]
sealed class BallLook : Component
{
    public required Transform ball;

    protected override void OnLateUpdate() =>
        Transform.Place(ball.Position + new Vector3(0, Sheet.BallDrawnRadius - Sheet.BallRadius, 0), ball.Rotation);
}
