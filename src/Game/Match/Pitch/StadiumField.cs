namespace Strikora.Match;

/// <summary>The grass, and the box in which the following camera stays.</summary>
public sealed class StadiumField : Component
{
    public Vector3 cameraClampMin;
    public Vector3 cameraClampMax;
    public required BoxCollider fieldCollider;

    public Vector3 CameraClampMin => cameraClampMin;
    public Vector3 CameraClampMax => cameraClampMax;

    /// <summary>Half of its length and half of its width.</summary>
    public float Width => (fieldCollider.Size.X) / 2;
    public float Height => (fieldCollider.Size.Z) / 2;
}
