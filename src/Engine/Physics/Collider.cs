namespace Engine.Physics;

/// <summary>
/// A solid shape, or a zone that reports who is inside. It belongs to the nearest <see cref="RigidBody"/> on its object
/// or above; without one it stands still, or is moved by its transform. Its layer is that of its object.
/// </summary>
public abstract class Collider : Component
{
    bool isTrigger;
    Vector3 center;

    public bool IsTrigger { get => isTrigger; set { if (isTrigger != value) { isTrigger = value; ShapeChanged(); } } }
    /// <summary>Relative to the object.</summary>
    public Vector3 Center { get => center; set { if (center != value) { center = value; ShapeChanged(); } } }
    public Surface Surface { get; set; } = Surface.Plain;
    /// <summary>The body that it is part of, or none.</summary>
    public RigidBody? Body { get; internal set; }

    /// <summary>The box around it, square to the world's axes: its middle and half its size.</summary>
    public (Vector3 Center, Vector3 Extents) Bounds => throw new NotImplementedException();

    protected void ShapeChanged() { }
}
