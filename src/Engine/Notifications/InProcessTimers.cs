namespace Engine.Notifications;

/// <summary>
/// Shows notifications with the game's own timers, so only while the game runs. Used where the desktop offers no timers.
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
                notification.Repeats ? notification.RepeatInterval : Timeout.InfiniteTimeSpan
            )),
        ];
    }
}
