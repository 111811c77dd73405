using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The popup that asks the player to confirm a purchase.</summary>
static class ShopConfirmWindowLayout
{
    const float ButtonWidth = 270;

    public static readonly Template Template = new("ShopConfirmWindow", Build);

    static void Build(SceneObject owner)
    {
        var popup = new ProductPopup(owner);
        var panel = popup.Frame.Panel;
        var cost = panel.Add(new StackLayout(ProductPopup.PlaceInTextColumn(330, 88), gap: 20));
        var price = cost.AddLabel(Place.TopLeft(0, 0, 0, 88), TextStyle.HugeNumber);
        cost.Add(new Image(Place.TopLeft(0, 0, 68, 68), "colour-coin"));

        var window = new ShopConfirmWindow
        {
            canvas = popup.Frame.Canvas,
            bgTypeImage = popup.Background,
            logo = popup.Logo,
            title = popup.Title,
            type = popup.ProductKind,
            price = price,
            animator = popup.Frame.AddStateMachine<ShopConfirmWindow>(
                onHidden: window => window.HideEvent(),
                onShown: window => window.ShowEvent()
            ),
        };
        var no = ProductPopup.PlaceOfButton(Spacing.ScreenMargin + ButtonWidth + Spacing.PanelGap, ButtonWidth);
        var yes = ProductPopup.PlaceOfButton(Spacing.ScreenMargin, ButtonWidth);
        window.canvas.MainButton = panel.AddButton(
            no,
            "label_no",
            ButtonStyle.White,
            () => window.ButtonClicked(purchase: false)
        );
        panel.AddButton(
            yes,
            "label_yes",
            ButtonStyle.Bright(Colours.Claim),
            () => window.ButtonClicked(purchase: true)
        );
        owner.Add(window);
    }
}
