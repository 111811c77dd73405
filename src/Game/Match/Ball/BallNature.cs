namespace Strikora.Match;

/// <summary>All that shapes a flight: a recording made with another ball, pitch or gravity is worth nothing.</summary>
public sealed record BallNature(
    float Mass,
    float Drag,
    float AngularDrag,
    float Radius,
    float Bounciness,
    float Friction,
    float PitchBounciness,
    float PitchFriction,
    float Gravity,
    float Step
)
{
    /// <summary>As it lies on the pitch now.</summary>
    public static BallNature? Of(Ball ball)
    {
        if (ball.Get<RigidBody>() is not { } body || ball.Get<SphereCollider>() is not { } sphere)
        {
            return null;
        }
        if (
            !Physics.RayCast(ball.Position, -Vector3.UnitY, float.MaxValue, LayerMask.Of(Layers.Ground), out var ground)
        )
        {
            return null;
        }
        var leather = sphere.Surface;
        var grass = ground.Collider.Surface;
        return new(
            body.Mass,
            body.Drag,
            body.AngularDrag,
            sphere.Radius,
            leather.Bounciness,
            leather.Friction,
            grass.Bounciness,
            grass.Friction,
            Physics.Gravity.Y,
            Time.FixedStep
        );
    }
}
