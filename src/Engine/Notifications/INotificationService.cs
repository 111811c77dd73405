namespace Engine.Notifications;

/// <summary>What keeps notifications until their time has come.</summary>
public interface INotificationService
{
    bool Schedule(LocalNotification one);
    void Cancel(int id);
    void CancelAll();
}
