namespace Engine.Physics;

/// <summary>
/// Moves its object by the laws of physics, or, while it is kinematic, follows its object and pushes what stands in the
/// way. Placing the object by its transform takes effect at once.
/// </summary>
public sealed class RigidBody : Component
{
    public float Mass { get; set; } = 1;
    /// <summary>Share of its speed that it loses in a second.</summary>
    public float Drag { get; set; }
    public float AngularDrag { get; set; } = .05f;
    public bool UseGravity { get; set; } = true;
    public bool IsKinematic { get; set; }
    /// <summary>Nothing thin is jumped over at speed. For bodies that are one centred sphere.</summary>
    public bool Continuous { get; set; }
    /// <summary>Drawn between its last two places.</summary>
    public bool Interpolate { get; set; }
    public bool FreezeRotation { get; set; }
    public bool FreezePosition { get; set; }
    /// <summary>It falls asleep when it has been slower than this for a while, in units and radians a second.</summary>
    public float SleepSpeed { get; set; } = .15f;
    public float SleepSpin { get; set; } = .5f;

    public Vector3 Velocity { get; set; }
    public Vector3 AngularVelocity { get; set; }
    public bool IsSleeping { get; private set; }

    public void Sleep() => throw new NotImplementedException();
    public void WakeUp() => throw new NotImplementedException();

    /// <summary>Does nothing to a kinematic body and wakes a sleeping one.</summary>
    public void AddImpulse(Vector3 impulse) => throw new NotImplementedException();
    /// <summary>A push that lasts one step.</summary>
    public void AddForce(Vector3 force) => AddImpulse(force * Time.FixedStep);

    /// <summary>An impulse that falls to nothing at the radius; the lift lowers the centre it pushes away from.</summary>
    public void AddExplosion(float force, Vector3 center, float radius, float lift = 0) => throw new NotImplementedException();
}
