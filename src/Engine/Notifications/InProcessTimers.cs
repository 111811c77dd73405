namespace Engine.Notifications;

/// <summary>
/// Shows notifications by timers of the game, and so only while it runs. Used where the desktop offers no timers.
/// </summary>
sealed class InProcessTimers : INotificationService
{
    Timer[] pending = [];

    public void ReplaceAll(IReadOnlyCollection<LocalNotification> all)
    {
        foreach (var timer in pending)
        {
            timer.Dispose();
        }
        pending =
        [
            .. all.Select(notification => new Timer(
                _ => DesktopNotifications.Show(notification),
                null,
                notification.Delay,
                notification.Repeats ? notification.Interval : Timeout.InfiniteTimeSpan
            )),
        ];
    }
}
