namespace Strikora.Foundation;

public interface IHelpWindowClient
{
    /// <summary>The help has gone; now its window can be hidden.</summary>
    void DialogHelpPopupHideCallback();
}
