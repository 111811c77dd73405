namespace Engine.Notifications;

/// <summary>Shows notifications when their time has come.</summary>
public interface INotificationService
{
    /// <summary>Replaces all planned notifications by new ones. The call may take seconds.</summary>
    void ReplaceAll(IReadOnlyCollection<LocalNotification> all);
}
