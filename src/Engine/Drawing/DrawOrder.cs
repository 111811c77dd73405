namespace Engine.Drawing;

/// <summary>
/// The standard sort orders of renderers. What has many pixels comes before what has many corners: a software driver
/// fills the ground on its other cores while it still bends the figures on this one.
/// </summary>
public static class DrawOrder
{
    public const int Ground = -400;
    public const int Surroundings = -300;
    public const int Sky = -200;
    public const int People = -100;
    public const int Solid = 0;
    public const int Marks = 500;
    public const int SeeThrough = 600;
    public const int Air = 700;
    public const int Overlay = 800;
}
