using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// Polls the gamepads on a thread of its own, even during long frames. Windows and macOS report only the current state,
/// so a press that begins and ends between two frames would be lost. Linux remembers it.
/// </summary>
sealed class GamepadLookout : IDisposable
{
    /// <summary>Time between two polls, shorter than any press.</summary>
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
            // SDL queues what has changed with all other events.
            SDL_UpdateJoysticks();
            Thread.Sleep(betweenLooks);
        }
    }

    /// <summary>Must be called before SDL ends.</summary>
    public void Dispose()
    {
        isOver = true;
        thread.Join();
    }
}
