namespace Engine.Notifications;

/// <summary>Where the desktop has no timers for us, notifications come only while the game runs.</summary>
sealed class OwnTimers : INotificationService
{
    Timer[] pending = [];

    public void Plan(IReadOnlyCollection<LocalNotification> all)
    {
        foreach (var timer in pending)
        {
            timer.Dispose();
        }
        pending =
        [
            .. all.Select(notification => new Timer(
                _ => Desktop.Show(notification),
                null,
                notification.Delay,
                notification.Repeats ? notification.Interval : Timeout.InfiniteTimeSpan
            )),
        ];
    }
}
