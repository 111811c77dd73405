namespace Engine.Notifications;

/// <summary>Schedules local notifications.</summary>
public interface INotificationService
{
    bool Schedule(LocalNotification notification);
    void Cancel(int id);
    void CancelAll();
}
