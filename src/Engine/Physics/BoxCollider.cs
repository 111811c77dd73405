using Jitter2.Collision.Shapes;

namespace Engine.Physics;

/// <summary>A collider with the shape of a box. It counts as disabled if one of its sides is nearly zero.</summary>
public sealed class BoxCollider : Collider
{
    Vector3 size = Vector3.One;

    public Vector3 Size
    {
        get => size;
        set
        {
            if (size != value)
            {
                size = value;
                MarkShapeChanged();
            }
        }
    }

    private protected override RigidBodyShape? CreateShape(Vector3 scale)
    {
        var sides = Vector3.Abs(size * scale);
        return MathF.Min(sides.X, MathF.Min(sides.Y, sides.Z)) < .01f ? null : new BoxShape(sides.X, sides.Y, sides.Z);
    }
}
