namespace Engine.Physics;

/// <summary>Two solids that began to touch in this step. The normal leads from A to B, the velocity is that of B.</summary>
readonly record struct Touch(Collider A, Collider B, Vector3 Point, Vector3 Normal, Vector3 Velocity, int VersionA = 0, int VersionB = 0)
{
    public Touch Stamped() => this with { VersionA = A.Transform.Version, VersionB = B.Transform.Version };
    /// <summary>Nobody has switched one of them off or put it elsewhere since.</summary>
    public bool Holds => A.IsActiveAndEnabled && B.IsActiveAndEnabled && A.Transform.Version == VersionA && B.Transform.Version == VersionB;
}
