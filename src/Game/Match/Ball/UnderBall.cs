namespace Strikora.Match;

/// <summary>Keeps a mark flat on the grass under the ball.</summary>
[Order(UpdateOrder.Default, UpdateOrder.LateShadows)]
sealed class UnderBall : Component
{
    const float Height = .015f;

    public required Ball ball;

    /// <summary>It may show before its first frame has come.</summary>
    protected override void OnEnabled() => Follow();

    protected override void OnLateUpdate() => Follow();

    void Follow() => Transform.Position = ball.SeenPosition.WithY(Height);
}
