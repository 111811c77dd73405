namespace Strikora.Foundation;

/// <summary>
/// The code that asks the player to confirm something. It shows the window before the question, and hides the window again
/// in <see cref="DialogHideCallback"/>.
/// </summary>
public interface IConfirmWindowClient
{
    /// <summary>Called when the player answers "No", and also after every <see cref="DialogConfirm"/>.</summary>
    void DialogCancel(ConfirmWindowContext context);
    void DialogConfirm(ConfirmWindowContext context);
    void DialogHideCallback(ConfirmWindowContext context);
}
