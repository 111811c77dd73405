using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// A collider's position at the last overlap test. It tells whether the collider has been teleported since; if so, the
/// next step tests it again.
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
