using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The popup for too few coins or too little energy. For energy it offers the shop.</summary>
public sealed class NotEnoughMoney : MenuWindow
{
    /// <summary>Opens the shop when the popup is shown outside the menu.</summary>
    public Action? leaveForShop;
    public required Label descText;

    /// <summary>Tells the player how to get more without the shop.</summary>
    public required Label hintText;
    public required Image descImg;
    public Sprite coinsSprite = "colour-coin";
    public Sprite energySprite = "colour-energy";
    public required Button goButtonShop;
    public required Button goButtonOk;
    public required StateMachine animator;
    bool _noCoins = true;
    bool _goToShop;
    bool _isLeaving;

    public void SetState(bool noCoins)
    {
        _noCoins = noCoins;
        descText.Text = Loc.Filled("not_enough", Loc.Get(noCoins ? "label_coins" : "label_energy"));
        hintText.Text = Loc.Get(noCoins ? "not_enough_coins_hint" : "not_enough_energy_hint");
        descImg.Sprite = noCoins ? coinsSprite : energySprite;
        goButtonShop.Shown = !_noCoins && (leaveForShop != null || mainMenu != null);
        float x = goButtonShop.Shown ? -goButtonShop.Position.X : 0;
        goButtonOk.Position = goButtonShop.Position with { X = x };
    }

    public override void Show()
    {
        base.Show();
        _goToShop = false;
        _isLeaving = false;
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
        if (_isLeaving)
        {
            return;
        }
        _goToShop = toShop;
        _isLeaving = true;
        animator.Set("hide");
        AudioManager.Click();
    }

    /// <summary>Called at the end of the hide animation.</summary>
    public void HideEvent()
    {
        Hide();
        if (!_goToShop)
        {
            return;
        }
        if (leaveForShop != null)
        {
            leaveForShop();
        }
        else
        {
            mainMenu?.ShopClicked(0, audio: false, setPrevContext: true);
        }
    }
}
