namespace Engine.Physics;

/// <summary>Two solids that began to touch in this step. The normal leads from A to B, the velocity is that of B.</summary>
readonly record struct Touch(
    Collider A,
    Collider B,
    Vector3 Point,
    Vector3 Normal,
    Vector3 Velocity,
    Stand StandA = default,
    Stand StandB = default
)
{
    public Touch Judged() => this with { StandA = new(A), StandB = new(B) };

    /// <summary>Neither collider has been disabled or teleported since.</summary>
    public bool Holds => A.IsActiveAndEnabled && B.IsActiveAndEnabled && StandA.Holds && StandB.Holds;
}
