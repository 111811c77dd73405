namespace Engine.Drawing;

/// <summary>The standard sort orders of renderers.</summary>
public static class DrawOrder
{
    public const int Solid = 0;
    public const int Ground = 100;
    public const int Surroundings = 200;
    public const int Sky = 300;
    public const int People = 400;
    public const int Marks = 500;
    public const int SeeThrough = 600;
    public const int Air = 700;
    public const int Overlay = 800;
}
