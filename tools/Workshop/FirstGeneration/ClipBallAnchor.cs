using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// Moves the anchor of a held ball to where the figure's clip shows the ball. If the clip has no ball, the anchor rests.
/// </summary>
sealed class ClipBallAnchor : Component
{
    public required Animator figure;
    public required float figureRootHeight;

    /// <summary>
    /// Height in units below which the ball's position in the clip is ignored. Without this, the hands would follow a
    /// ball at the feet.
    /// </summary>
    public float minBallHeight;

    Vector3 restPosition;

    protected override void OnWake() => restPosition = Transform.LocalPosition;

    protected override void OnLateUpdate() =>
        Transform.LocalPosition =
            figure.HasProp && figure.PropPosition.Y >= minBallHeight
                ? figure.PropPosition - Vector3.UnitY * figureRootHeight
                : restPosition;
}
