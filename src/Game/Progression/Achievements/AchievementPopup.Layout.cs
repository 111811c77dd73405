using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

public sealed partial class AchievementPopup
{
    const int AboveEverything = 100;
    const float Width = 900;
    const float Height = 104;
    const float Hidden = 130;

    public static readonly Template Template = new(
        "AchievementPopup",
        owner =>
        {
            var canvas = owner.AddCanvas(
                new Canvas
                {
                    Match = Canvas.Whole,
                    Order = AboveEverything,
                    TakesFocus = false,
                    Shown = false,
                }
            );
            var banner = canvas.Add(
                new Shape(
                    Place.Top(0, -Hidden, Width, Height),
                    Fill.Down(new(18, 168, 92), Colours.Full),
                    12,
                    Brush.Lean
                )
                {
                    ShadowBlur = 14,
                }
            );
            banner.Add(new Shape(Place.Left(0, 0, 124, Height), Colours.Ink.Fade(.3f), 12, Brush.Lean));
            var done = banner.Add(new Shape(Place.Left(88, 30, 40, 40), Colours.Claim, 20));
            done.Add(new Image(Place.Middle(0, 0, 26, 26), "check", Colours.Ink));

            var popup = owner.Add(
                new AchievementPopup
                {
                    canvas = canvas,
                    popupTr = banner,
                    doneTr = done,
                    icon = banner.Add(new Image(Place.Left(32, 0, 62, 62))),
                    description = banner.Add(
                        new Label(Place.Fill(152, 0, 190, 0), Role.Label, 34, "") { MostLines = 2 }
                    ),
                    reward = banner.Add(new Label(Place.Right(96, 0, 120, 60), Role.Number, 44, "", 1)),
                }
            );
            banner.Add(new Image(Place.Right(36, 0, 50, 50), "colour-coin"));
            banner.Touch.Clicked += popup.RemoveAndCheckNext;
        }
    );
}
