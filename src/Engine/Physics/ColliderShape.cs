using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// A collider's shape in the solver. It knows its collider, since the solver's own shapes can't hold additional data.
/// </summary>
sealed class ColliderShape(Collider owner, RigidBodyShape shape, JVector offset, JQuaternion turn)
    : TransformedShape(shape, offset, JMatrix.CreateFromQuaternion(turn))
{
    public readonly Collider Owner = owner;

    public void SetOffset(JVector offset, JQuaternion turn)
    {
        Translation = offset;
        Transformation = JMatrix.CreateFromQuaternion(turn);
    }
}
