namespace Engine.Drawing;

/// <summary>Rendering statistics of the last frame.</summary>
public static class RenderStatistics
{
    public static int DrawCallCount { get; private set; }
    public static int TriangleCount { get; private set; }

    internal static void Reset()
    {
        DrawCallCount = 0;
        TriangleCount = 0;
    }

    internal static void Add(int triangles)
    {
        DrawCallCount = DrawCallCount + 1;
        TriangleCount = TriangleCount + triangles;
    }
}
