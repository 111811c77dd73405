using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Keeps a ball anchor where the figure's clip has the ball, and at its place of rest where the clip has none.</summary>
sealed class ClipAnchor : Component
{
    public required Animator figure;
    public required float rootHeight;

    /// <summary>Hands don't follow a clip that has the ball at the feet.</summary>
    public float leastHeight;

    Vector3 rest;

    protected override void OnWake() => rest = Transform.LocalPosition;

    protected override void OnLateUpdate() =>
        Transform.LocalPosition =
            figure.HasAnchor && figure.Anchor.Y >= leastHeight ? figure.Anchor - Vector3.UnitY * rootHeight : rest;
}
