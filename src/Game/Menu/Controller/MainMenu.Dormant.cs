namespace Strikora.Menu;

// The popups that only development scenes open answer to the menu, which has nothing to do about them.
partial class MainMenu : IRateWindowClient, IAdPopupWindowClient
{
    public void DialogRatePopupHideCallback() { }

    public void AdPopupHideCallback(bool goToShop) { }

    public void CloseCrossPromo() { }
}
