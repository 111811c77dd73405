using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// Converts between our vectors and the solver's. The axes stay the same, since the solver works in left-handed worlds, too.
/// </summary>
static class SolverConversions
{
    public static JVector ToSolver(this Vector3 v) => new(v.X, v.Y, v.Z);

    public static Vector3 ToGame(this JVector v) => new(v.X, v.Y, v.Z);

    public static JQuaternion ToSolver(this Quaternion q) => new(q.X, q.Y, q.Z, q.W);

    public static Quaternion ToGame(this JQuaternion q) => new(q.X, q.Y, q.Z, q.W);
}
