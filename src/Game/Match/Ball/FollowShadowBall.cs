using Engine.Drawing;

namespace Strikora.Match;

/// <summary>The round shadow under the ball. It stays on the ground and fades as the ball rises.</summary>
[Order(UpdateOrder.Default, UpdateOrder.ShadowsLateUpdate)]
public sealed class FollowShadowBall : Component
{
    public bool showIfOwnerByPlayer = true;
    public required Ball ball;
    public float maxHeight = 15;
    public float minAlpha = .25f;
    public float defaultY = .01f;

    SpriteRenderer? sprite;
    Vector3 lastPosition;

    protected override void OnWake() => sprite = Get<SpriteRenderer>();

    protected override void OnEnabled() => ball.OwnerChanged += Toggle;

    protected override void OnDisabled() => ball.OwnerChanged -= Toggle;

    /// <summary>Shows or hides the shadow when the ball has a new owner or none.</summary>
    public void Toggle(BallOwner? b) => sprite?.Enabled = ShouldShow(b);

    bool ShouldShow(BallOwner? owner) => showIfOwnerByPlayer || owner is null;

    protected override void OnLateUpdate()
    {
        if (maxHeight < 1 || sprite == null)
        {
            return;
        }
        sprite.Enabled = ball.Object.IsActive && ShouldShow(ball.Owner);
        if (!sprite.Enabled)
        {
            return;
        }
        var ballPosition = ball.VisiblePosition;
        if (ballPosition == lastPosition)
        {
            return;
        }
        lastPosition = ballPosition;
        Transform.Position = ballPosition.WithY(defaultY);
        sprite.Alpha = ShadowAlpha(ballPosition.Y, maxHeight, minAlpha);
    }

    public static float ShadowAlpha(float height, float maxHeight, float minAlpha) =>
        Maths.Lerp(1, minAlpha, height / maxHeight);
}
