namespace Engine.Physics;

/// <summary>A box of which one side is next to nothing counts as switched off.</summary>
public sealed class BoxCollider : Collider
{
    Vector3 size = Vector3.One;

    public Vector3 Size { get => size; set { if (size != value) { size = value; ShapeChanged(); } } }
}
