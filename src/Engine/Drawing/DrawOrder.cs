namespace Engine.Drawing;

/// <summary>
/// Standard values for <see cref="Renderer.Order"/>. Large surfaces come first, so that a software driver fills them on
/// other cores while the drawing thread computes the figures.
/// </summary>
public static class DrawOrder
{
    public const int Ground = -400;
    public const int Surroundings = -300;
    public const int Sky = -200;
    public const int Figures = -100;
    public const int Opaque = 0;
    public const int GroundMarks = 500;
    public const int SeeThrough = 600;
    public const int FloatingObjects = 700;
    public const int Overlay = 800;
}
