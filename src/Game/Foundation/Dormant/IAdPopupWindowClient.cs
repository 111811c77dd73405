namespace Strikora.Foundation;

public interface IAdPopupWindowClient
{
    void AdPopupHideCallback(bool goToShop);
}
