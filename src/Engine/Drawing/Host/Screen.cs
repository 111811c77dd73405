using Raylib_cs;

namespace Engine.Drawing;

/// <summary>Draws each frame: first the world, then the interface above it.</summary>
public static class Screen
{
    public static event Action? DrawWorld = WorldPainter.Draw;
    public static event Action? DrawInterface;

    /// <summary>Raised when the picture is complete and about to be shown.</summary>
    public static event Action? Finished;

    internal static void Draw()
    {
        using (Turns.Of("world"))
        {
            DrawWorld.Raise();
        }
        using (Turns.Of("interface"))
        {
            DrawInterface.Raise();
        }
        if (Finished == null || Time.StandsStill)
        {
            return;
        }
        Rlgl.DrawRenderBatchActive();
        Finished();
    }
}
