namespace Engine.Notifications;

/// <summary>Shows notifications when their time has come.</summary>
public interface INotificationService
{
    /// <summary>These take the place of all that were planned before. It may take seconds.</summary>
    void Plan(IReadOnlyCollection<LocalNotification> all);
}
