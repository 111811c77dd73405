using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>A collider's position at the last overlap test. One that was teleported since is tested again at the next step.</summary>
readonly struct Stand(Collider who)
{
    const float Jolt = .01f;

    readonly int version = who.Transform.Version;
    readonly JVector place = who.Place;

    public bool Holds =>
        who.Transform.Version == version
        || (who.Transform.ToWorld(who.Center).ToSolver() - place).LengthSquared() < Jolt * Jolt;
}
