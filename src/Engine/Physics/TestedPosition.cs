using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// A collider's position at the last overlap test. Shows whether the collider has been teleported since then, and must be
/// tested again.
/// </summary>
readonly struct TestedPosition(Collider collider)
{
    const float Tolerance = .01f;

    readonly int version = collider.Transform.Version;
    readonly JVector position = collider.Position;

    public bool IsUnchanged =>
        collider.Transform.Version == version
        || (collider.Transform.ToWorld(collider.Center).ToSolver() - position).LengthSquared() < Tolerance * Tolerance;
}
