using Engine.Interface;

namespace Strikora.Menu;

/// <summary>Popup that shows the kit which the player has just won on the reward track.</summary>
public sealed class DailyQuestsConfirmWindow : Component
{
    public required Label title;
    public required Label type;
    public required Label info;
    public required Image logo;
    public required StateMachine animator;
    public required Canvas canvas;

    public bool IsAnimating { get; private set; }
    public bool IsUp { get; private set; }

    public void SetupConfirm(CosmeticDefinition def)
    {
        title.Text = def.Name.ToUpperInvariant();
        type.Text = Loc.Get("alternative_kit");
        info.Text = Loc.Get("quest_kit_info");
        logo.Shown = def.ShopSprite != "";
        logo.Sprite = def.ShopSprite;
        canvas.Shown = true;
        animator.Set("show");
        IsAnimating = true;
        IsUp = true;
    }

    public void ButtonClicked()
    {
        if (IsAnimating)
        {
            return;
        }
        animator.Set("hide");
        IsAnimating = true;
        AudioManager.PlayClick();
    }

    public void ShowEvent() => IsAnimating = false;

    public void HideEvent()
    {
        IsAnimating = false;
        IsUp = false;
        canvas.Shown = false;
    }
}
