/*
 * Learns that the rating popup has finished hiding, without the rating.
 */
namespace Strikora.Workshop;

public interface IRateWindowClient
{
    void DialogRatePopupHideCallback();
}
