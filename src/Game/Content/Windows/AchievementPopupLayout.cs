using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The banner that announces an achievement.</summary>
static class AchievementPopupLayout
{
    const float Width = 900;
    const float Height = 84;
    const float AboveScreen = 130;

    public static readonly Template Template = new("AchievementPopup", Build);

    static void Build(SceneObject owner)
    {
        var canvas = new ScreenCanvas(owner, CanvasOrder.Achievement) { TakesFocus = false };
        var green = Fill.Down(new(18, 168, 92), Colours.Full);
        var banner = canvas.Add(
            new Shape(Place.Top(0, -AboveScreen, Width, Height), green, radius: 12, Brush.Lean) { ShadowBlur = 14 }
        );
        banner.Add(new Shape(Place.Left(0, 0, 124, Height), Colours.Ink.Fade(.3f), radius: 12, Brush.Lean));
        var done = banner.Add(new Shape(Place.Left(84, 20, 36, 36), Colours.Claim, radius: 18));
        done.Add(new Image(Place.Middle(0, 0, 24, 24), "check", Colours.Ink));
        banner.Add(new Image(Place.Right(36, 0, 50, 50), "colour-coin"));

        var popup = new AchievementPopup
        {
            canvas = canvas,
            popupTr = banner,
            doneTr = done,
            icon = banner.Add(new Image(Place.Left(32, 0, 56, 56))),
            description = banner.AddLabel(Place.Fill(144, 0, 190, 0), TextStyle.Subtitle, lines: 2),
            reward = banner.AddLabel(Place.Right(96, 0, 120, 60), TextStyle.Number, TextAlign.Right),
        };
        banner.Touch.Clicked += popup.RemoveAndCheckNext;
        owner.Add(popup);
    }
}
