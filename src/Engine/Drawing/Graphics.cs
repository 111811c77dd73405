using System.Collections.Concurrent;

namespace Engine.Drawing;

/// <summary>
/// What lives on the graphics card. Only the drawing thread may touch it: whatever others let go of waits here for
/// the next frame.
/// </summary>
public static class Graphics
{
    static readonly ConcurrentQueue<Action> released = new();
    static int living;

    /// <summary>A window is open, so that things can be uploaded and drawn.</summary>
    public static bool Ready { get; internal set; }

    /// <summary>Textures, meshes and shaders that are on the card now.</summary>
    public static int Living => living;

    /// <summary>
    /// Milliseconds of a frame that may go into what is new on the card. More where frames are long anyway, up to a point,
    /// and while nothing moves. No limit where runs must be alike.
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

    /// <summary>Once a frame, and before the window closes.</summary>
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
