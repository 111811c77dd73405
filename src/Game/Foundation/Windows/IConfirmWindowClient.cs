namespace Strikora.Foundation;

/// <summary>
/// The caller of a confirmation popup. It shows the popup's window before it asks, and hides the window in
/// <see cref="DialogHideCallback"/>.
/// </summary>
public interface IConfirmWindowClient
{
    /// <summary>Called when the player answers "No", and also after every <see cref="DialogConfirm"/>.</summary>
    void DialogCancel(ConfirmWindowContext context);
    void DialogConfirm(ConfirmWindowContext context);
    void DialogHideCallback(ConfirmWindowContext context);
}
