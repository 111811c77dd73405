namespace Engine.Drawing;

/// <summary>What the last picture cost.</summary>
public static class Cost
{
    public static int Draws { get; private set; }
    public static int Triangles { get; private set; }

    internal static void Reset() => (Draws, Triangles) = (0, 0);
    internal static void Add(int triangles) => (Draws, Triangles) = (Draws + 1, Triangles + triangles);
}
