namespace Strikora.Match;

/// <summary>Keeps a marker flat on the grass under the ball.</summary>
[Order(UpdateOrder.Default, UpdateOrder.ShadowsLateUpdate)]
sealed class MarkerUnderBall : Component
{
    const float Height = .015f;

    public required Ball ball;

    /// <summary>The marker may be drawn before its first update, so it is placed at once.</summary>
    protected override void OnEnabled() => FollowBall();

    protected override void OnLateUpdate() => FollowBall();

    void FollowBall() => Transform.Position = ball.VisiblePosition.WithY(Height);
}
