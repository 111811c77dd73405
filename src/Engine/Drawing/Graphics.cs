using System.Collections.Concurrent;

namespace Engine.Drawing;

/// <summary>
/// Manages the resources on the graphics card. Only the drawing thread may free them, so released resources wait here
/// until it draws the next frame.
/// </summary>
public static class Graphics
{
    static readonly ConcurrentQueue<Action> released = new();
    static int living;

    /// <summary>Whether a window is open, so that resources can be uploaded and drawn.</summary>
    public static bool Ready { get; internal set; }

    /// <summary>Number of textures, meshes and shaders that are on the graphics card now.</summary>
    public static int Living => living;

    /// <summary>
    /// Milliseconds per frame that may be spent on uploading new resources. The limit is higher when frames are long
    /// anyway, and while nothing moves. Runs that must be repeatable have no limit.
    /// </summary>
    internal static double TimeForArrivals =>
        BackgroundWork.EndsAtOnce ? double.MaxValue
        : Time.StandsStill ? 50
        : Math.Clamp(300 * Time.UnscaledDelta, 12, 25);

    internal static void Made() => Interlocked.Increment(ref living);

    internal static void Release(Action free) =>
        released.Enqueue(() =>
        {
            Interlocked.Decrement(ref living);
            free();
        });

    /// <summary>Frees the released resources. Called once a frame, and before the window closes.</summary>
    public static void FreeReleased()
    {
        while (released.TryDequeue(out var free))
        {
            free();
        }
    }

    internal static void Close()
    {
        Effect.ReleaseAll();
        FreeReleased();
        Ready = false;
    }
}
