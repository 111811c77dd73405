using Jitter2.Collision.Shapes;

namespace Engine.Physics;

/// <summary>
/// A collider with the shape of a sphere. If the object's scale isn't uniform, the largest axis determines the radius.
/// </summary>
public sealed class SphereCollider : Collider
{
    float radius = .5f;

    public float Radius
    {
        get => radius;
        set
        {
            if (radius != value)
            {
                radius = value;
                MarkShapeChanged();
            }
        }
    }

    private protected override RigidBodyShape? CreateShape(Vector3 scale)
    {
        float worldRadius = radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        return worldRadius < .005f ? null : new SphereShape(worldRadius);
    }
}
