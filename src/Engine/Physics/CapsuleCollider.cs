using Jitter2.Collision.Shapes;

namespace Engine.Physics;

/// <summary>
/// A collider with the shape of a capsule along the y axis. A capsule can roll over, so a body that has to stand needs
/// an additional box as its foot.
/// </summary>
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
                MarkShapeChanged();
            }
        }
    }

    /// <summary>The whole height, including both round ends.</summary>
    public float Height
    {
        get => height;
        set
        {
            if (height != value)
            {
                height = value;
                MarkShapeChanged();
            }
        }
    }

    private protected override RigidBodyShape? CreateShape(Vector3 scale)
    {
        float worldRadius = radius * MathF.Max(scale.X, scale.Z);
        float length = height * scale.Y - 2 * worldRadius;
        return worldRadius < .005f ? null
            : length < .005f ? new SphereShape(worldRadius)
            : new CapsuleShape(worldRadius, length);
    }
}
