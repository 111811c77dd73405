using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The banners after an attempt, and the text that asks the user to tap.</summary>
static class LevelBannerLayout
{
    const float Height = 176;

    public static PratciseBlock BuildSuccessBanner() =>
        BuildBanner("check", PracticeResultUI.greenColor, Colours.QuickMatch, Colours.DarkBlue);

    public static PratciseBlock BuildFailureBanner()
    {
        var banner = BuildBanner("close", PracticeResultUI.redColor, Colour.White.ScaleAlpha(.4f), Colour.White);
        banner.shakeDistance = 12;
        return banner;
    }

    public static PratciseTapToContinue BuildTapPrompt()
    {
        var owner = new SceneObject("Tap to continue");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Hint);
        var plate = canvas.Add(new Shape(Place.Bottom(0, 58, 660, 84), Colours.Dark, 12, Brush.DefaultSlant));
        plate.Add(ShortcutBadge.Accept);
        return owner.Add(
            new PratciseTapToContinue
            {
                canvas = canvas,
                effectTr = plate,
                text = plate.AddLabel(Place.Fill(left: 80, right: 80), TextStyle.CardTitle, TextAlign.Centre),
            }
        );
    }

    static PratciseBlock BuildBanner(string icon, Colour colour, Colour bars, Colour ink)
    {
        var owner = new SceneObject($"Banner {icon}");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Banner);
        var group = canvas.Add(new Element(Place.TopRow(150, 0, 0, Height)) { FadesAsOne = true });
        group.Add(new Shape(Place.Fill(top: 16, bottom: 16), Colours.DarkBlue.ScaleAlpha(.55f)));
        var ribbon = group.Add(new Ribbon(Place.Centre(0, 0, 960, Height), colour, bars));
        var disc = ribbon.Add(new Shape(Place.Centre(-370, 0, 116, 116), ink, 58));
        disc.Add(new Image(Place.Centre(0, 0, 72, 72), icon, ink == Colour.White ? colour : Colour.White));
        return owner.Add(
            new PratciseBlock
            {
                canvas = canvas,
                canvasGroup = group,
                ribbon = ribbon,
                icon = disc,
                text = ribbon.AddLabel(Place.Fill(left: 190, right: 44), TextStyle.Banner, TextAlign.Centre, ink),
            }
        );
    }
}
