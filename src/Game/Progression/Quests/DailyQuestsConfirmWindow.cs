using Engine.Interface;

namespace Strikora.Progression;

/// <summary>Celebrates a kit from the reward track.</summary>
public sealed partial class DailyQuestsConfirmWindow : Component
{
    public Label title = null!;
    public Label type = null!;
    public Label info = null!;
    public Image logo = null!;
    public StateMachine animator = null!;
    public Canvas? canvas;

    public bool IsAnimating { get; private set; }
    public bool IsUp { get; private set; }

    public void SetupConfirm(CosmeticDefinition def)
    {
        title.Text = def.Name.ToUpperInvariant();
        type.Text = Loc.Get("alternative_kit");
        info.Text = Loc.Get("quest_kit_info");
        logo.Shown = def.ShopSprite != "";
        logo.Sprite = def.ShopSprite;
        if (canvas != null)
        {
            canvas.Shown = true;
        }
        animator.Set("show");
        IsAnimating = IsUp = true;
    }

    public void ButtonClicked()
    {
        if (IsAnimating)
        {
            return;
        }
        animator.Set("hide");
        IsAnimating = true;
    }

    public void ShowEvent() => IsAnimating = false;

    public void HideEvent()
    {
        IsAnimating = IsUp = false;
        if (canvas != null)
        {
            canvas.Shown = false;
        }
    }
}
