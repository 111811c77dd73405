namespace Strikora.Workshop;

/// <summary>Popup that offers to open the shop.</summary>
public sealed class AdPopup : DormantPopup
{
    IAdPopupWindowClient? _client;
    bool goToShop;

    public void Setup(IAdPopupWindowClient? client)
    {
        _client = client;
        goToShop = false;
        Open();
    }

    public void ButtonClicked() => End(shop: true);

    public override void Cancel() => End(shop: false);

    void End(bool shop)
    {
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
        _client = null;
        client?.AdPopupHideCallback(goToShop);
    }
}
