namespace Engine.Notifications;

static class DesktopNotifications
{
    /// <summary>Returns the command that shows a notification on Linux, by a program that comes with systemd.</summary>
    public static string[] CommandToShow(LocalNotification notification) =>
        [
            "busctl",
            "--user",
            "--",
            "call",
            "org.freedesktop.Notifications",
            "/org/freedesktop/Notifications",
            "org.freedesktop.Notifications",
            "Notify",
            "susssasa{sv}i",
            Device.ProductName,
            "0",
            "applications-games",
            notification.Title,
            notification.Text,
            "0", // the notification has no buttons
            "1",
            .. notification.Sound
                ? ["sound-name", "s", "message-new-instant"]
                : new[] { "suppress-sound", "b", "true" },
            "-1", // the desktop decides how long the notification is visible
        ];

    public static bool Show(LocalNotification notification)
    {
        if (OperatingSystem.IsMacOS())
        {
            return SystemPrograms.Run(
                "osascript",
                "-e",
                "on run texts",
                "-e",
                "display notification (item 2 of texts) with title (item 1 of texts)",
                "-e",
                "end run",
                notification.Title,
                notification.Text
            );
        }
        if (!OperatingSystem.IsLinux())
        {
            return false;
        }
        string[] command = CommandToShow(notification);
        return SystemPrograms.Run(command[0], command[1..])
            || SystemPrograms.Run(
                "notify-send",
                "--app-name",
                Device.ProductName,
                "--",
                notification.Title,
                notification.Text
            );
    }
}
