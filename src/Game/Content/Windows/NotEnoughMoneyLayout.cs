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
        var popup = new PopupFrame(owner, CanvasOrder.NotEnoughMoney, Place.Middle(0, 0, 820, 440));
        var panel = popup.Panel;
        var window = new NotEnoughMoney
        {
            mainCanvas = popup.Canvas,
            descImg = panel.Add(new Image(Place.Top(0, 56, 120, 120))),
            descText = panel.AddLabel(Place.Top(0, 190, 740, 72), TextStyle.Title, TextAlign.Centre),
            goButtonShop = panel.AddButton(
                Place.Bottom(186, 48, 350, 104),
                "label_toshop",
                ButtonStyle.Bright(Colours.Shop) with
                {
                    Type = 48,
                },
                (NotEnoughMoney window) => window.ButtonClicked(toShop: true)
            ),
            goButtonOk = panel.AddButton(
                Place.Bottom(-186, 48, 350, 104),
                "label_ok",
                ButtonStyle.White with
                {
                    Type = 52,
                },
                (NotEnoughMoney window) => window.ButtonClicked(toShop: false)
            ),
            animator = popup.Animate<NotEnoughMoney>(hidden: window => window.HideEvent()),
        };
        popup.Canvas.Main = window.goButtonOk;
        owner.Add(window);
    }
}
