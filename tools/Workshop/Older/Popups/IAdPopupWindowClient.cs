/*
 * Receives the answer of the popup once its hide animation has ended.
 */
namespace Strikora.Workshop;

public interface IAdPopupWindowClient
{
    void AdPopupHideCallback(bool goToShop);
}
