namespace Engine.Notifications;

/// <summary>Where the desktop has no timers for us, notifications come only while the game runs.</summary>
sealed class OwnTimers : INotificationService
{
    readonly Dictionary<int, Timer> pending = [];

    public bool Schedule(LocalNotification notification)
    {
        Cancel(notification.Id);
        pending[notification.Id] = new(
            _ => Desktop.Show(notification),
            null,
            notification.Delay,
            notification.Repeats ? notification.Interval : Timeout.InfiniteTimeSpan
        );
        return true;
    }

    public void Cancel(int id)
    {
        if (pending.Remove(id, out var timer))
        {
            timer.Dispose();
        }
    }

    public void CancelAll()
    {
        foreach (var timer in pending.Values)
        {
            timer.Dispose();
        }
        pending.Clear();
    }
}
