using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The popup for too few coins or too little energy. For energy it offers the shop.</summary>
public sealed class NotEnoughMoney : MenuWindow
{
    /// <summary>Opens the shop when the popup is shown outside the menu.</summary>
    public Action? openShop;
    public required Label descText;

    /// <summary>Tells how to get coins or energy without the shop.</summary>
    public required Label hintText;
    public required Image descImg;
    public Sprite coinsSprite = "colour-coin";
    public Sprite energySprite = "colour-energy";
    public required Button goButtonShop;
    public required Button goButtonOk;
    public required StateMachine animator;
    bool _noCoins = true;
    bool _goToShop;
    bool _isClosing;

    public void SetState(bool noCoins)
    {
        _noCoins = noCoins;
        descText.Text = Loc.GetFormatted("not_enough", Loc.Get(noCoins ? "label_coins" : "label_energy"));
        hintText.Text = Loc.Get(noCoins ? "not_enough_coins_hint" : "not_enough_energy_hint");
        descImg.Sprite = noCoins ? coinsSprite : energySprite;
        goButtonShop.Shown = !_noCoins && (openShop != null || mainMenu != null);
        float x = goButtonShop.Shown ? -goButtonShop.Position.X : 0;
        goButtonOk.Position = goButtonShop.Position with { X = x };
    }

    public override void Show()
    {
        base.Show();
        _goToShop = false;
        _isClosing = false;
        mainCanvas.TakesInput = true;
        animator.Set("show");
    }

    public override void Hide()
    {
        base.Hide();
        mainCanvas.TakesInput = false;
    }

    public void ButtonClicked(bool toShop)
    {
        if (_isClosing)
        {
            return;
        }
        _goToShop = toShop;
        _isClosing = true;
        animator.Set("hide");
        AudioManager.PlayClick();
    }

    /// <summary>Called at the end of the hide animation.</summary>
    public void HideEvent()
    {
        Hide();
        if (!_goToShop)
        {
            return;
        }
        if (openShop != null)
        {
            openShop();
        }
        else
        {
            mainMenu?.ShopClicked(0, audio: false, setPrevContext: true);
        }
    }
}
