namespace Engine.Physics;

/// <summary>
/// Two solid colliders that began to touch in this step. The normal points from A to B. The velocity is that of B
/// relative to A.
/// </summary>
readonly record struct ContactPair(
    Collider A,
    Collider B,
    Vector3 Point,
    Vector3 Normal,
    Vector3 RelativeVelocity,
    TestedPosition PositionA = default,
    TestedPosition PositionB = default
)
{
    public ContactPair WithPositions() => this with { PositionA = new(A), PositionB = new(B) };

    /// <summary>Whether neither collider has been disabled or teleported since the contact.</summary>
    public bool IsStillValid =>
        A.IsActiveAndEnabled && B.IsActiveAndEnabled && PositionA.IsUnchanged && PositionB.IsUnchanged;
}
