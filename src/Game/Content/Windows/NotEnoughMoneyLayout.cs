using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The popup that says that coins or energy are short.</summary>
static class NotEnoughMoneyLayout
{
    public static readonly Template Template = new("NotEnoughMoney", Build);

    static void Build(SceneObject owner)
    {
        var popup = new PopupFrame(owner, CanvasOrder.NotEnoughMoney, Place.Centre(0, 30, 860, 460));
        var panel = popup.Panel;
        var disc = panel.Add(new Shape(Place.Top(0, -100, 200, 200), Colour.White, radius: 100));
        disc.Add(new Shape(Place.Inset(7), Colours.DarkBlue, radius: 93));
        disc.Add(new AttentionBadge(Place.TopRight(0, 0, 52, 52), "!"));
        var window = new NotEnoughMoney
        {
            mainCanvas = popup.Canvas,
            descImg = disc.Add(new Image(Place.Centre(0, 0, 130, 130))),
            descText = panel.AddLabel(Place.Top(0, 126, 770, 88), TextStyle.Headline, TextAlign.Centre),
            hintText = panel.AddLabel(Place.Top(0, 220, 770, 48), TextStyle.Body, TextAlign.Centre),
            goButtonShop = panel.AddButton(
                Place.Bottom(186, 50, 348, Spacing.MainButtonHeight),
                "label_toshop",
                ButtonStyle.Bright(Colours.Shop).WithFontSize(48),
                (NotEnoughMoney window) => window.ButtonClicked(toShop: true)
            ),
            goButtonOk = panel.AddButton(
                Place.Bottom(-186, 50, 348, Spacing.MainButtonHeight),
                "label_ok",
                ButtonStyle.White.WithFontSize(52),
                (NotEnoughMoney window) => window.ButtonClicked(toShop: false)
            ),
            animator = popup.AddStateMachine<NotEnoughMoney>(onHidden: window => window.HideEvent()),
        };
        popup.Canvas.MainButton = window.goButtonOk;
        owner.Add(window);
    }
}
