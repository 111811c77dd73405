namespace Engine.Drawing;

/// <summary>The usual orders of renderers.</summary>
public static class DrawOrder
{
    public const int Solid = 0, Ground = 100, Surroundings = 200, Sky = 300, People = 400, Marks = 500, SeeThrough = 600, Air = 700, Overlay = 800;
}
