using Jitter2.Collision.Shapes;

namespace Engine.Physics;

/// <summary>Stands along y. It rolls when it is free: what has to stand needs a box for a foot.</summary>
public sealed class CapsuleCollider : Collider
{
    float radius = .5f;
    float height = 2;

    public float Radius
    {
        get => radius;
        set
        {
            if (radius != value)
            {
                radius = value;
                ShapeChanged();
            }
        }
    }

    /// <summary>With both caps.</summary>
    public float Height
    {
        get => height;
        set
        {
            if (height != value)
            {
                height = value;
                ShapeChanged();
            }
        }
    }

    private protected override RigidBodyShape? Build(Vector3 scale)
    {
        float r = radius * MathF.Max(scale.X, scale.Z);
        float length = height * scale.Y - 2 * r;
        return r < .005f ? null
            : length < .005f ? new SphereShape(r)
            : new CapsuleShape(r, length);
    }
}
