using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Polls the gamepads on a thread of its own, even during long frames. Without this, Windows and macOS, which report only
/// the current state, would miss a press that begins and ends between two frames.
/// </summary>
sealed class GamepadPoller : IDisposable
{
    /// <summary>Time between two polls, shorter than any press.</summary>
    static readonly TimeSpan pollInterval = TimeSpan.FromMilliseconds(8);

    readonly Thread thread;
    volatile bool isStopped;

    public GamepadPoller()
    {
        thread = new(Poll) { IsBackground = true, Name = "gamepads" };
        thread.Start();
    }

    void Poll()
    {
        while (!isStopped)
        {
            // This adds the gamepads' changes to SDL's event queue.
            SDL_UpdateJoysticks();
            Thread.Sleep(pollInterval);
        }
    }

    /// <summary>Must be called before SDL ends.</summary>
    public void Dispose()
    {
        isStopped = true;
        thread.Join();
    }
}
