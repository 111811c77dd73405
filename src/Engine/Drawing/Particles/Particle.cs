namespace Engine.Drawing;

public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float AgeSeconds;
    public float LifetimeSeconds;
    public float Size;
    public float Rotation;
    public float RotationSpeed;
    public Colour Colour;

    /// <summary>Random number from 0 to 1 that makes the particle differ from its neighbours.</summary>
    public float RandomValue;

    public readonly float AgeFraction => LifetimeSeconds > 0 ? AgeSeconds / LifetimeSeconds : 1;
}
