using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Looks at the gamepads also while a frame takes long. Windows and macOS only tell how one is held just now: whoever asks
/// once a frame misses what begins and ends in between. Linux remembers it.
/// </summary>
sealed class GamepadLookout : IDisposable
{
    /// <summary>Shorter than any press.</summary>
    static readonly TimeSpan betweenLooks = TimeSpan.FromMilliseconds(8);

    readonly Thread thread;
    volatile bool isOver;

    public GamepadLookout()
    {
        thread = new(Look) { IsBackground = true, Name = "gamepads" };
        thread.Start();
    }

    void Look()
    {
        while (!isOver)
        {
            // What it finds waits with all other events.
            SDL_UpdateJoysticks();
            Thread.Sleep(betweenLooks);
        }
    }

    /// <summary>To be called before SDL ends.</summary>
    public void Dispose()
    {
        isOver = true;
        thread.Join();
    }
}
