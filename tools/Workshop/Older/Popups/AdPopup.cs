/*
 * Remembers whether the player chose the shop and reports it to the client only after the hide
 * animation, when HideFinished is called.
 */
namespace Strikora.Workshop;

/// <summary>Popup that offers to open the shop.</summary>
public sealed class AdPopup : UnusedPopup
{
    IAdPopupWindowClient? _client;
    bool goToShop;

    public void Setup(IAdPopupWindowClient? client)
    {
        _client = client;
        goToShop = false;
        Open();
    }

    public void ButtonClicked() => CloseWithAnswer(shop: true);

    public override void Cancel() => CloseWithAnswer(shop: false);

    void CloseWithAnswer(bool shop)
    {
        // Ignores further answers while the popup is hiding, so the first one stands.
        if (!isUp)
        {
            return;
        }
        goToShop = shop;
        Close();
    }

    public void HideFinished()
    {
        var client = _client;
        // Cleared before the call, so a callback that sets up the popup again keeps its new
        // client.
        _client = null;
        client?.AdPopupHideCallback(goToShop);
    }
}
