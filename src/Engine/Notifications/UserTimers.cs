namespace Engine.Notifications;

/// <summary>
/// On Linux the service manager of the player's session keeps a timer for each notification, so that they also come when
/// the game is closed. It forgets them when the player logs out.
/// </summary>
sealed class UserTimers : INotificationService
{
    /// <summary>Times at which a repeating one comes; by then the player has come back or does not want to.</summary>
    const int Repetitions = 30;

    public static bool AreThere =>
        OperatingSystem.IsLinux()
        && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { Length: > 0 } folder
        && Directory.Exists(Path.Combine(folder, "systemd"));

    static string Unit(object id) => $"{Device.ProductName.ToLowerInvariant()}-notification-{id}";

    public bool Schedule(LocalNotification one)
    {
        Cancel(one.Id);
        var first = Clock.UtcNow + one.Delay;
        var times = Enumerable
            .Range(0, one.Repeats ? Repetitions : 1)
            .Select(i =>
                (first + i * one.Interval).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture) + " UTC"
            )
            .ToArray();
        return Programs.Run(
            "systemd-run",
            [
                "--user",
                "--quiet",
                "--collect",
                $"--unit={Unit(one.Id)}",
                "--timer-property=AccuracySec=1s",
                $"--on-calendar={times[0]}",
                .. times[1..].Select(t => $"--timer-property=OnCalendar={t}"),
                "--",
                .. Desktop.Command(one).Select(word => word.Replace("$", "$$")),
            ]
        );
    }

    public void Cancel(int id) => Programs.Run("systemctl", "--user", "stop", Unit(id) + ".timer");

    public void CancelAll() => Programs.Run("systemctl", "--user", "stop", Unit("*") + ".timer");
}
