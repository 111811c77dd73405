using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

public sealed partial class NotEnoughMoney
{
    const int Order = 52;

    public static readonly Template Template = new(
        "NotEnoughMoney",
        owner =>
        {
            var canvas = owner.AddCanvas(
                new Canvas
                {
                    Match = Canvas.Whole,
                    Order = Order,
                    Modal = true,
                    Shown = false,
                }
            );
            var dim = canvas.Add(new Shape(Place.Fill(), Colours.Night.Fade(.72f)));
            var panel = canvas.Add(new Panel(Place.Middle(0, 0, 820, 440)));
            owner.Add<NotEnoughMoney>(w =>
            {
                w.mainCanvas = canvas;
                w.descImg = panel.Add(new Image(Place.Top(0, 56, 120, 120)));
                w.descText = panel.Add(new Label(Place.Top(0, 190, 740, 72), Role.Display, 56, "", .5f));
                w.goButtonShop = panel.Add(new Button(Place.Bottom(186, 48, 350, 104), "", Colours.Shop, 48));
                w.goButtonOk = panel.Add(new Button(Place.Bottom(-186, 48, 350, 104), "", Colour.White, 52));
                owner.Localize(w.goButtonShop, "label_toshop");
                owner.Localize(w.goButtonOk, "label_ok");
                w.goButtonShop.Clicked += () => w.ButtonClicked(true);
                w.goButtonOk.Clicked += () => w.ButtonClicked(false);
                canvas.Main = w.goButtonOk;
                w.animator = owner.Add<StateMachine>(m => PopupMotion.Build(m, dim, panel, null, w.HideEvent));
            });
        }
    );
}
