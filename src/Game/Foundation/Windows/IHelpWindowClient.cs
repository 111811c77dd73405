namespace Strikora.Foundation;

public interface IHelpWindowClient
{
    /// <summary>Called when the help has closed. Its window can then be hidden.</summary>
    void DialogHelpPopupHideCallback();
}
