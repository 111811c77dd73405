using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// Moves the point that holds the ball to the ball's position in the figure's clip, or to its rest position if the clip
/// has no ball.
/// </summary>
sealed class ClipBallAnchor : Component
{
    public required Animator figure;
    public required float rootHeight;

    /// <summary>
    /// Height in units below which the ball's position in the clip is ignored. Without this, the hands would follow a
    /// ball at the feet.
    /// </summary>
    public float minHeight;

    Vector3 restPosition;

    protected override void OnWake() => restPosition = Transform.LocalPosition;

    protected override void OnLateUpdate() =>
        Transform.LocalPosition =
            figure.HasAnchor && figure.AnchorPosition.Y >= minHeight
                ? figure.AnchorPosition - Vector3.UnitY * rootHeight
                : restPosition;
}
