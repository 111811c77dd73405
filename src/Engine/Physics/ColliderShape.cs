using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>A collider's shape in the solver. Leads from a contact back to its collider.</summary>
sealed class ColliderShape(Collider owner, RigidBodyShape shape, JVector offset, JQuaternion rotation)
    : TransformedShape(shape, offset, JMatrix.CreateFromQuaternion(rotation))
{
    public readonly Collider Owner = owner;

    public void SetOffset(JVector offset, JQuaternion rotation)
    {
        Translation = offset;
        Transformation = JMatrix.CreateFromQuaternion(rotation);
    }
}
