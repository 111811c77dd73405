using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>
/// The banner that announces an achievement. It fits into the free part of the screen's upper edge: right of titles and
/// score, left of coins and buttons.
/// </summary>
static class AchievementPopupLayout
{
    const float Width = 440;
    const float Height = 80;
    const float BannerOffsetRightOfCentre = 100;
    const float HiddenBannerDistanceAboveScreen = 130;

    public static readonly Template Template = new("AchievementPopup", Build);

    static void Build(SceneObject owner)
    {
        var canvas = new ScreenCanvas(owner, CanvasOrder.Achievement)
        {
            TakesFocus = false,
            StaysAboveScreenChanges = true,
        };
        var green = Fill.DownwardGradient(new(18, 168, 92), Colours.DoneDark);
        var banner = canvas.Add(
            new Shape(
                Place.Top(BannerOffsetRightOfCentre, -HiddenBannerDistanceAboveScreen, Width, Height),
                green,
                radius: 12,
                Brush.DefaultSlant
            )
            {
                ShadowBlur = 14,
            }
        );
        banner.Add(
            new Shape(Place.Left(0, 0, 80, Height), Colours.DarkBlue.ScaleAlpha(.3f), radius: 12, Brush.DefaultSlant)
        );
        var done = banner.Add(new Shape(Place.Left(54, 22, 28, 28), Colours.Claim, radius: 14));
        done.Add(new Image(Place.Centre(0, 0, 18, 18), "check", Colours.DarkBlue));
        banner.Add(new Image(Place.Right(18, 0, 34, 34), "colour-coin"));

        var popup = new AchievementPopup
        {
            canvas = canvas,
            popupTr = banner,
            doneTr = done,
            icon = banner.Add(new Image(Place.Left(18, 0, 46, 46))),
            description = banner.AddLabel(Place.Fill(left: 88, right: 112), TextStyle.Caption, lines: 2),
            reward = banner.AddLabel(Place.Right(56, 0, 64, 60), TextStyle.RowNumber, TextAlign.Right),
            timerMax = 5, // The popup's timer runs faster than the clock, so the banner stays for 3.3 seconds.
        };
        banner.PointerEvents.Clicked += popup.RemoveAndCheckNext;
        owner.Add(popup);
    }
}
