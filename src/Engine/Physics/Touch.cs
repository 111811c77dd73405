namespace Engine.Physics;

/// <summary>Two solids that began to touch in this step. The normal leads from A to B, the velocity is that of B.</summary>
readonly record struct Touch(
    Collider A,
    Collider B,
    Vector3 Point,
    Vector3 Normal,
    Vector3 Velocity,
    TestedPosition PositionA = default,
    TestedPosition PositionB = default
)
{
    public Touch WithPositions() => this with { PositionA = new(A), PositionB = new(B) };

    /// <summary>Neither collider has been disabled or teleported since.</summary>
    public bool IsStillValid =>
        A.IsActiveAndEnabled && B.IsActiveAndEnabled && PositionA.IsUnchanged && PositionB.IsUnchanged;
}
