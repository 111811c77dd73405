namespace Strikora.Foundation;

public interface IRateWindowClient
{
    void DialogRatePopupHideCallback();
}
