namespace Strikora.Match;

/// <summary>
/// The physical values of ball and pitch on which a flight depends, including the seconds of a physics step. A recorded
/// flight is valid only for the same values.
/// </summary>
public sealed record BallPhysics(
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
    /// <summary>Reads the values from the ball as it is set up now.</summary>
    public static BallPhysics? ReadFrom(Ball ball)
    {
        if (ball.Get<RigidBody>() is not { } body || ball.Get<SphereCollider>() is not { } sphere)
        {
            return null;
        }
        if (
            !Physics.RayCast(
                ball.Position,
                -Vector3.UnitY,
                float.MaxValue,
                LayerMask.FromLayers(Layers.Ground),
                out var ground
            )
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
            Time.FixedStepSeconds
        );
    }
}
