namespace Engine.Drawing;

public struct Particle
{
    public Vector3 Position;
    public Vector3 Velocity;
    public float Age;
    public float Lifetime;
    public float Size;
    public float Rotation;
    public float RotationSpeed;
    public Colour Colour;

    /// <summary>Random number from 0 to 1 that makes the particle differ from its neighbours.</summary>
    public float RandomValue;

    public readonly float AgeFraction => Lifetime > 0 ? Age / Lifetime : 1;
}
