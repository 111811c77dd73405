namespace Engine.Drawing;

/// <summary>Rendering statistics of the last frame.</summary>
public static class Cost
{
    public static int Draws { get; private set; }
    public static int Triangles { get; private set; }

    internal static void Reset()
    {
        Draws = 0;
        Triangles = 0;
    }

    internal static void Add(int triangles)
    {
        Draws = Draws + 1;
        Triangles = Triangles + triangles;
    }
}
