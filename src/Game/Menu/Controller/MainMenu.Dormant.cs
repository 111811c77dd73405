namespace Strikora.Menu;

// Callbacks of the popups that only development scenes open. The menu ignores them.
partial class MainMenu : IRateWindowClient, IAdPopupWindowClient
{
    public void DialogRatePopupHideCallback() { }

    public void AdPopupHideCallback(bool goToShop) { }

    public void CloseCrossPromo() { }
}
