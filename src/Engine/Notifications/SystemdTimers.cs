namespace Engine.Notifications;

/// <summary>
/// Creates a systemd timer for each notification, so that it is shown even when the game is closed. A missed notification is
/// shown at the next log-in.
/// </summary>
sealed class SystemdTimers(string unitFolder, Func<string[], bool> systemctl) : INotificationService
{
    /// <summary>How many times a repeating notification is shown.</summary>
    const int RepetitionCount = 30;

    public SystemdTimers()
        : this(
            Path.Combine(
                Environment.GetFolderPath(
                    Environment.SpecialFolder.ApplicationData,
                    Environment.SpecialFolderOption.DoNotVerify
                ),
                "systemd",
                "user"
            ),
            // With --quiet, systemctl prints nothing, which would fail once the game has ended.
            arguments => SystemPrograms.Run("systemctl", ["--user", "--quiet", .. arguments])
        ) { }

    public static bool AreAvailable =>
        OperatingSystem.IsLinux()
        && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is { Length: > 0 } folder
        && Directory.Exists(Path.Combine(folder, "systemd"));

    static string UnitName(object id) => $"{Device.ProductName.ToLowerInvariant()}-notification-{id}";

    /// <summary>
    /// Starts all new timers with a single call of systemctl, since each call takes long. Removes old timers last, so that
    /// some timers remain if the game is killed in between.
    /// </summary>
    public void ReplaceAll(IReadOnlyCollection<LocalNotification> all)
    {
        Directory.CreateDirectory(unitFolder);
        foreach (var notification in all)
        {
            string unit = Path.Combine(unitFolder, UnitName(notification.Id));
            File.WriteAllLines(unit + ".service", ServiceFileLines(notification));
            File.WriteAllLines(unit + ".timer", Timer(notification));
        }
        string[] wanted = [.. all.Select(notification => UnitName(notification.Id) + ".timer")];
        if (wanted.Length > 0)
        {
            systemctl(["enable", "--now", .. wanted]);
        }

        string[] old =
        [
            .. Directory.GetFiles(unitFolder, UnitName("*") + ".timer").Select(Path.GetFileName).Except(wanted)!,
        ];
        if (old.Length > 0)
        {
            systemctl(["disable", "--now", .. old]);
        }
        foreach (string timer in old)
        {
            File.Delete(Path.Combine(unitFolder, timer));
            File.Delete(Path.Combine(unitFolder, Path.ChangeExtension(timer, ".service")));
        }
    }

    // A failed attempt is repeated, since the desktop may not show notifications yet just after a log-in.
    static string[] ServiceFileLines(LocalNotification notification) =>
        [
            "[Unit]",
            "StartLimitIntervalSec=1h",
            "StartLimitBurst=4",
            "[Service]",
            "Type=oneshot",
            "Restart=on-failure",
            "RestartSec=30",
            "ExecStart=" + string.Join(' ', DesktopNotifications.CommandToShow(notification).Select(QuoteArgument)),
        ];

    static string[] Timer(LocalNotification notification)
    {
        var first = Clock.UtcNow + notification.Delay;
        var times = Enumerable
            .Range(0, notification.Repeats ? RepetitionCount : 1)
            .Select(i =>
                (first + i * notification.RepeatInterval).ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture)
            );
        return
        [
            "[Timer]",
            "AccuracySec=1s",
            "Persistent=true",
            "RemainAfterElapse=no", // lets a timer that has elapsed start again
            .. times.Select(time => $"OnCalendar={time} UTC"),
            "[Install]",
            "WantedBy=timers.target",
        ];
    }

    /// <summary>Quotes one argument of a unit's command line, so that no character has a special meaning.</summary>
    static string QuoteArgument(string word)
    {
        string escaped = word.Replace("\\", "\\\\")
            .Replace("\"", "\\\"")
            .ReplaceLineEndings("\\n")
            .Replace("%", "%%")
            .Replace("$", "$$");
        return $"\"{escaped}\"";
    }
}
