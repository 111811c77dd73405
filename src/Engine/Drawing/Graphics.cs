using System.Collections.Concurrent;

namespace Engine.Drawing;

/// <summary>
/// Manages the resources on the graphics card. Only the drawing thread may free them, so released resources wait here until
/// the next frame is drawn.
/// </summary>
/// <remarks>
/// The library raylib draws and plays sounds here, but doesn't own the window. Its functions that need the window's size,
/// the time or the keys don't work, among them <c>BeginScissorMode</c> and <c>DrawText</c>.
/// </remarks>
public static class Graphics
{
    static readonly ConcurrentQueue<Action> pendingReleases = new();
    static int resourceCount;

    /// <summary>Whether a window is open, so that resources can be uploaded and drawn.</summary>
    public static bool IsReady { get; internal set; }

    /// <summary>Number of textures, meshes and shaders that are on the graphics card now.</summary>
    public static int ResourceCount => resourceCount;

    /// <summary>
    /// Milliseconds per frame that may be spent on uploading new resources. The limit is higher at low frame rates, and
    /// while the picture is frozen. Runs that must be repeatable have no limit.
    /// </summary>
    internal static double MaxUploadMilliseconds =>
        BackgroundWork.FinishesInNextFrame ? double.MaxValue
        : Time.IsFrozen ? 50
        : Math.Clamp(300 * Time.UnscaledDelta, 12, 25);

    internal static void CountNewResource() => Interlocked.Increment(ref resourceCount);

    internal static void ReleaseLater(Action free) =>
        pendingReleases.Enqueue(() =>
        {
            Interlocked.Decrement(ref resourceCount);
            free();
        });

    /// <summary>Frees the released resources. Called once a frame, and before the window closes.</summary>
    public static void RunPendingReleases()
    {
        while (pendingReleases.TryDequeue(out var free))
        {
            free();
        }
    }

    internal static void Close()
    {
        ShaderProgram.ReleaseAll();
        RunPendingReleases();
        IsReady = false;
    }
}
