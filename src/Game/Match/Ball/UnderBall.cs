namespace Strikora.Match;

/// <summary>Keeps a mark flat on the grass under the ball.</summary>
[Order(UpdateOrder.Default, UpdateOrder.LateBallLook)]
sealed class UnderBall : Component
{
    const float Height = .015f;

    public required Ball ball;

    protected override void OnLateUpdate() => Transform.Position = ball.Position.WithY(Height);
}
