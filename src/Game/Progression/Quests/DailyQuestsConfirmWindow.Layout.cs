using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

public sealed partial class DailyQuestsConfirmWindow
{
    const int Order = 45;

    public static readonly Template Template = new(
        "DailyQuestsConfirmWindow",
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
            var ground = panel.Add(new Image(Place.Left(28, 0, 600, 644), "Shop/exclusive") { Kind = ImageKind.Cover });
            owner.Add<DailyQuestsConfirmWindow>(w =>
            {
                w.canvas = canvas;
                w.logo = ground.Add(new Image(Place.Middle(0, 0, 600, 600)));
                w.title = panel.Add(
                    new Label(Place.TopLeft(680, 84, 596, 160), Role.Display, 72, "")
                    {
                        MostLines = 2,
                        Colour = Colours.Reward,
                    }
                );
                w.type = panel.Add(
                    new Label(Place.TopLeft(680, 250, 596, 48), Role.Label, 34, "") { Alpha = Colours.Second }
                );
                w.info = panel.Add(
                    new Label(Place.TopLeft(680, 320, 596, 170), Role.Text, 34, "") { MostLines = 0, Upright = 0 }
                );
                var button = panel.Add(new Button(Place.BottomRight(56, 62, 560, 112), "", Colours.Claim, 60));
                canvas.Main = button;
                owner.Localize("label_continue", text => button.Text = text);
                button.Clicked += w.ButtonClicked;
                w.animator = owner.Add<StateMachine>(m => PopupMotion.Build(m, dim, panel, w.ShowEvent, w.HideEvent));
            });
        }
    );
}
