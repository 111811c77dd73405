using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>Where a collider was when the step was judged. Whoever has been put elsewhere since is judged anew by the next one.</summary>
readonly struct Stand(Collider who)
{
    const float Jolt = .01f;

    readonly int version = who.Transform.Version;
    readonly JVector place = who.Place;

    public bool Holds =>
        who.Transform.Version == version
        || (who.Transform.ToWorld(who.Center).ToSolver() - place).LengthSquared() < Jolt * Jolt;
}
