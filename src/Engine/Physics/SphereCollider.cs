namespace Engine.Physics;

public sealed class SphereCollider : Collider
{
    float radius = .5f;

    public float Radius { get => radius; set { if (radius != value) { radius = value; ShapeChanged(); } } }
}
