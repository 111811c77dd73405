namespace Engine.Drawing;

/// <summary>A sun or lamp that shines along its object's forward direction.</summary>
public sealed class Light : Component
{
    public Colour Colour { get; set; } = Colour.White;
    public float Intensity { get; set; } = 1;
}
