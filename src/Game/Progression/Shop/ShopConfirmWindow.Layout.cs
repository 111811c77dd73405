using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

public sealed partial class ShopConfirmWindow
{
    const int Order = 45;

    public static readonly Template Template = new(
        "ShopConfirmWindow",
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
            var panel = canvas.Add(new Panel(Place.Middle(0, 0, 1320, 700)));
            var ground = panel.Add(new Image(Place.Left(28, 0, 600, 644)) { Kind = ImageKind.Cover });
            owner.Add<ShopConfirmWindow>(w =>
            {
                w.canvas = canvas;
                w.bgTypeImage = ground;
                w.logo = ground.Add(new Image(Place.Middle(0, 0, KitSize, KitSize)));
                w.title = panel.Add(
                    new Label(Place.TopLeft(680, 84, 596, 160), Role.Display, 72, "") { MostLines = 2 }
                );
                w.type = panel.Add(
                    new Label(Place.TopLeft(680, 250, 596, 48), Role.Label, 34, "") { Alpha = Colours.Second }
                );
                var cost = panel.Add(new Flow(Place.TopLeft(680, 330, 596, 88), 20));
                w.price = cost.Add(new Label(Place.TopLeft(0, 0, 0, 88), Role.Number, 76, ""));
                cost.Add(new Image(Place.TopLeft(0, 0, 68, 68), "colour-coin"));
                Button At(Place place, string key, Colour tint, bool buys)
                {
                    var button = panel.Add(new Button(place, "", tint, 60));
                    owner.Localize(key, text => button.Text = text);
                    button.Clicked += () => w.ButtonClicked(buys);
                    return button;
                }
                canvas.Main = At(Place.BottomRight(350, 62, 270, 112), "label_no", Colour.White, false);
                At(Place.BottomRight(56, 62, 270, 112), "label_yes", Colours.Claim, true);
                w.animator = owner.Add<StateMachine>(m => PopupMotion.Build(m, dim, panel, w.ShowEvent, w.HideEvent));
            });
        }
    );
}
