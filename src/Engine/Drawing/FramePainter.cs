using Raylib_cs;

namespace Engine.Drawing;

/// <summary>Draws each frame: first the world, then the interface above it.</summary>
public static class FramePainter
{
    public static event Action? DrawWorld = WorldPainter.Draw;
    public static event Action? DrawInterface;

    /// <summary>Raised when the picture is complete and about to be shown.</summary>
    public static event Action? Finished;

    internal static void Draw()
    {
        using (ProfilerSections.Begin("world"))
        {
            DrawWorld.Raise();
        }
        using (ProfilerSections.Begin("interface"))
        {
            DrawInterface.Raise();
        }
        if (Finished == null || Time.IsFrozen)
        {
            return;
        }
        Rlgl.DrawRenderBatchActive();
        Finished();
    }
}
