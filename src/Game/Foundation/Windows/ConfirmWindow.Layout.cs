using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

public sealed partial class ConfirmWindow
{
    const int Order = 50;

    public static readonly Template Template = new(
        "ConfirmWindow",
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
            var panel = canvas.Add(new Panel(Place.Middle(0, -8, 900, 540)));
            var sign = panel.Add(new Shape(Place.Top(0, -76, 160, 140), Colours.Shop, 18, Brush.Lean));
            sign.Add(new Image(Place.Middle(0, 0, 88, 88), "help", Colours.Ink));
            Button At(Place place, Colour tint, Action press)
            {
                var button = panel.Add(new Button(place, "", tint, 60));
                button.Clicked += press;
                return button;
            }

            owner.Add<ConfirmWindow>(w =>
            {
                w.mainCanvas = canvas;
                w.title = panel.Add(new Label(Place.Top(0, 104, 812, 88), Role.Display, 72, "", .5f));
                w.descText = panel.Add(
                    new Label(Place.Top(0, 212, 780, 96), Role.Text, 34, "", .5f) { MostLines = 0, Upright = 0 }
                );
                w.descText2 = panel.Add(new Label(Place.Top(0, 312, 780, 52), Role.Text, 30, "", .5f));
                w.noButton = At(Place.BottomLeft(62, 50, 360, 112), Colour.White, () => w.Cancel(true));
                w.yesButton = At(Place.BottomRight(62, 50, 360, 112), Colours.Alert, w.Confirm);
                w.middleButton = At(Place.Bottom(0, 50, 420, 112), Colours.Claim, w.Confirm);
                w.linkButton = panel.Add(new Button(Place.Bottom(0, -88, 520, 64), "", null, 30));
                w.linkButton.Clicked += w.OpenUrl;
                w.animator = owner.Add<StateMachine>(m =>
                    PopupMotion.Build(m, dim, panel, w.ShowFinished, w.HideFinished)
                );
            });
        }
    );
}
