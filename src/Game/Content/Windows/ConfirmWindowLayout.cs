using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The popup for questions.</summary>
static class ConfirmWindowLayout
{
    const float ButtonWidth = 360;
    const float ButtonSideMargin = 62;
    const float ButtonBottomMargin = 50;
    const float ButtonHeight = Spacing.MainButtonHeight;

    public static readonly Template Template = new("ConfirmWindow", Build);

    static void Build(SceneObject owner)
    {
        var popup = new PopupFrame(owner, CanvasOrder.Popup, Place.Centre(0, -8, 900, 540));
        var panel = popup.Panel;
        var sign = panel.Add(new Shape(Place.Top(0, -76, 160, 140), Colours.Shop, radius: 18, Brush.DefaultSlant));
        sign.Add(new Image(Place.Centre(0, 0, 88, 88), "help", Colours.DarkBlue));
        var question = panel.AddLabel(Place.Top(0, 204, 780, 128), TextStyle.Body, TextAlign.Centre, lines: 0);

        owner.Add(
            new ConfirmWindow
            {
                mainCanvas = popup.Canvas,
                title = panel.AddLabel(Place.Top(0, 104, 780, 88), TextStyle.Headline, TextAlign.Centre),
                descText = question,
                descText2 = panel.AddLabel(Place.Top(0, 326, 780, 48), TextStyle.Body.WithSize(30), TextAlign.Centre),
                noButton = panel.AddButton(
                    Place.BottomLeft(ButtonSideMargin, ButtonBottomMargin, ButtonWidth, ButtonHeight),
                    "",
                    ButtonStyle.White,
                    (ConfirmWindow window) => window.Cancel(button: true)
                ),
                yesButton = panel.AddButton(
                    Place.BottomRight(ButtonSideMargin, ButtonBottomMargin, ButtonWidth, ButtonHeight),
                    "",
                    ButtonStyle.Bright(Colours.Alert),
                    (ConfirmWindow window) => window.Confirm()
                ),
                middleButton = panel.AddButton(
                    Place.Bottom(0, ButtonBottomMargin, 420, ButtonHeight),
                    "",
                    ButtonStyle.Bright(Colours.Claim),
                    (ConfirmWindow window) => window.Confirm()
                ),
                linkButton = panel.AddButton(
                    Place.Bottom(0, -88, 520, 64),
                    "",
                    ButtonStyle.Small.WithFontSize(30),
                    (ConfirmWindow window) => window.OpenUrl()
                ),
                animator = popup.AddStateMachine<ConfirmWindow>(
                    onHidden: window => window.HideFinished(),
                    onShown: window => window.ShowFinished()
                ),
            }
        );
    }
}
