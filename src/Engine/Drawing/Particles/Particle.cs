namespace Engine.Drawing;

/// <summary>One particle of a particle system.</summary>
public struct Particle
{
    public Vector3 Place, Velocity;
    public float Age, Life, Size, Turn, Spin;
    public Colour Colour;
    /// <summary>Its own number, for whatever should differ from its neighbours.</summary>
    public float Odd;

    public readonly float Share => Life > 0 ? Age / Life : 1;
}
