using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>A collider's shape inside the solver. Shapes there carry no tag, so this one remembers whose it is.</summary>
sealed class Solid(Collider owner, RigidBodyShape form, JVector offset, JQuaternion turn)
    : TransformedShape(form, offset, JMatrix.CreateFromQuaternion(turn))
{
    public readonly Collider Owner = owner;

    public void Place(JVector offset, JQuaternion turn)
    {
        Translation = offset;
        Transformation = JMatrix.CreateFromQuaternion(turn);
    }
}
