using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Notifications;

namespace Engine.Drawing;

/// <summary>
/// Systems darken the screen of a player who only holds a gamepad or watches. While he shouldn't be left in the dark, they
/// hear from time to time that somebody is there.
/// </summary>
static class ScreenSaver
{
    /// <summary>No system waits for less than a minute.</summary>
    static readonly TimeSpan pause = TimeSpan.FromSeconds(50);
    static long lastTime;

    /// <summary>Every frame of a window that can be seen.</summary>
    public static void HoldOff()
    {
        if (Device.KeepsScreenOn && (lastTime == 0 || Stopwatch.GetElapsedTime(lastTime) > pause))
        {
            lastTime = Stopwatch.GetTimestamp();
            Task.Run(SaySomebodyIsThere);
        }
    }

    static void SaySomebodyIsThere()
    {
        if (OperatingSystem.IsWindows())
        {
            const uint displayRequired = 2;
            _ = SetThreadExecutionState(displayRequired);
        }
        else if (OperatingSystem.IsMacOS())
        {
            Programs.Run("caffeinate", "-u", "-t", "1");
        }
        else
        {
            Programs.Run("xdg-screensaver", "reset");
        }
    }

    [DllImport("kernel32.dll")]
    static extern uint SetThreadExecutionState(uint state);
}
