namespace Strikora.Foundation;

/// <summary>Whoever asks. It shows the popup's window before, and hides it in the last call.</summary>
public interface IConfirmWindowClient
{
    /// <summary>Also follows every confirmation.</summary>
    void DialogCancel(ConfirmWindowContext context);
    void DialogConfirm(ConfirmWindowContext context);
    void DialogHideCallback(ConfirmWindowContext context);
}
