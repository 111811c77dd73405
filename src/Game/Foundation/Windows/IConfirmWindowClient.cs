namespace Strikora.Foundation;

/// <summary>The caller of a confirmation popup. It shows the popup's window first, and hides it in the last callback.</summary>
public interface IConfirmWindowClient
{
    /// <summary>Also follows every confirmation.</summary>
    void DialogCancel(ConfirmWindowContext context);
    void DialogConfirm(ConfirmWindowContext context);
    void DialogHideCallback(ConfirmWindowContext context);
}
