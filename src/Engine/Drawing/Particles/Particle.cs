namespace Engine.Drawing;

public struct Particle
{
    public Vector3 Place;
    public Vector3 Velocity;
    public float Age;
    public float Life;
    public float Size;
    public float Turn;
    public float Spin;
    public Colour Colour;

    /// <summary>Random number from 0 to 1 that makes the particle differ from its neighbours.</summary>
    public float Odd;

    public readonly float Share => Life > 0 ? Age / Life : 1;
}
