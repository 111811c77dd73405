using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>
/// Shows an error message on Windows when the game can't open a window. A release has no terminal that could show it.
/// </summary>
public static class WindowsMessageBox
{
    const uint ErrorIcon = 0x10;

    /// <summary>Waits until the player closes the message. On other systems, it does nothing.</summary>
    public static void Show(string text)
    {
        // A session without a visible desktop, such as one over SSH, would wait for ever for somebody to close the box.
        if (OperatingSystem.IsWindows() && Environment.UserInteractive)
        {
            _ = OpenMessageBox(0, text, Device.ProductName, ErrorIcon);
        }
    }

    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    static extern int OpenMessageBox(nint owner, string text, string title, uint icon);
}
