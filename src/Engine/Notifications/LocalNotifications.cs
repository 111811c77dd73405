namespace Engine.Notifications;

/// <summary>
/// Notifications that this machine plans and shows by itself. The desktop is asked on another thread, one request after
/// the other, so that no frame waits for it.
/// </summary>
public static class LocalNotifications
{
    static readonly TimeSpan PatienceAtTheEnd = TimeSpan.FromSeconds(3);

    static Task requests = Task.CompletedTask;

    /// <summary>None in tests and tools: they must not disturb anybody.</summary>
    public static INotificationService? Service { get; set; }

    /// <summary>The best that this desktop offers.</summary>
    public static void Open() => Service ??= UserTimers.AreThere ? new UserTimers() : new OwnTimers();

    /// <summary>False when nobody can show it.</summary>
    public static bool Schedule(LocalNotification one) => Ask(s => s.Schedule(one));

    public static bool Cancel(int id) => Ask(s => s.Cancel(id));

    public static bool CancelAll() => Ask(s => s.CancelAll());

    /// <summary>The game ends: what was planned last still has to reach the desktop.</summary>
    public static void Finish() => requests.Wait(PatienceAtTheEnd);

    static bool Ask(Action<INotificationService> request)
    {
        if (Service is not { } service)
        {
            return false;
        }
        requests = requests.ContinueWith(
            _ =>
            {
                try
                {
                    request(service);
                }
                catch (Exception e)
                {
                    Log.Warning($"The desktop refused a notification: {e.Message}");
                }
            },
            TaskScheduler.Default
        );
        return true;
    }
}
