using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

static class GoalBannerLayout
{
    const float TextLeft = 420;
    const float DetailLineBottom = 30;
    const float DetailLineHeight = 78;
    const float NameBandBottom = DetailLineBottom + DetailLineHeight;
    const float NameBandHeight = 150;

    public static GoalScorerCopa Build()
    {
        var owner = new SceneObject("Goal banner");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Banner, shown: true);
        var ground = canvas.Add(new Element(Place.Fill())).Hidden();
        var front = canvas.Add(new Element(Place.Fill())).Hidden();
        var detailPlate = front.Add(
            new Shape(
                Place.BottomLeft(330, DetailLineBottom, 1090, DetailLineHeight),
                Colours.QuickMatch,
                radius: 12,
                Brush.DefaultSlant
            )
        );
        var glow = front.Add(new Glow(Place.BottomLeft(-300, 33, 600, 300), Colour.White.ScaleAlpha(.5f)));
        var crest = front.Add(new Element(Place.BottomLeft(120, 40, 270, 270)));
        var prompt = front.Add(
            new Shape(
                Place.BottomRight(Spacing.ScreenMargin, DetailLineBottom, 424, DetailLineHeight),
                Colours.Dark,
                radius: 12,
                Brush.DefaultSlant
            )
        );
        prompt.AddText(Place.Fill(left: 24, right: 24), "tap_continue", TextStyle.Row, TextAlign.Centre);
        return owner.Add(
            new GoalScorerCopa
            {
                mainCanvas = front,
                bgCanvas = ground,
                band = ground.Add(new ScorerBand(Place.BottomRow(NameBandBottom, -60, -60, NameBandHeight))),
                flavourBg = detailPlate,
                glowImg = glow,
                prompt = prompt,
                scorerName = front.AddLabel(
                    Place.BottomLeft(TextLeft, NameBandBottom, 1400, NameBandHeight),
                    TextStyle.Banner
                ),
                flavourText = front.AddLabel(
                    Place.BottomLeft(TextLeft, DetailLineBottom, 960, DetailLineHeight),
                    TextStyle.CardTitle.WithSize(48),
                    colour: Colours.DarkBlue
                ),
                logoTr = crest,
                teamLogo = crest.Add(new Image(Place.Fill()) { Kind = ImageKind.Fitted }),
                fontSizeFactor = TextStyle.Banner.Size / GoalScorerCopa.LargeFontSize,
            }
        );
    }
}
