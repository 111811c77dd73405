using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The popup at the end of a competition: a photograph, the title on a plate, the result.</summary>
static class CupFinishedLayout
{
    const float TextWidth = 780;

    public static CupFinished Build()
    {
        var parts = new CelebrationParts("End of competition");
        var stadium = parts.Content.Add(Backdrop.Stadium(Photographs.Grass));
        stadium.Add(new Shape(Place.Fill(), Colours.PopupDimming));
        var splendour = CelebrationParts.AddRays(parts.Content, -100);
        splendour.Add(new Twinkles(Place.Centre(0, 0, 1300, 1000)));
        var confetti = parts.Content.Add(new Confetti());
        var panel = parts.Content.Add(new Panel(Place.Centre(0, 0, 880, 920)));
        var picturePlace = Place.Top(0, 28, 824, 380);
        var picture = panel.Add(new PhotographImage(picturePlace) { Radius = 4, Kind = ImageKind.Cropped });
        var cupRays = panel.Add(new RaysPanel(picturePlace));
        // The foot of the cup stands on the plate with the title.
        var cup = cupRays.Add(new PhotographImage(Place.Fill(top: -14, bottom: 22)) { Kind = ImageKind.Fitted });
        var plate = panel.Add(
            new Shape(Place.Centre(0, -52, 740, 116), Colours.Career, radius: 16, Brush.DefaultSlant)
            {
                ShadowBlur = 14,
            }
        );
        var result = panel.Add(new Element(Place.Centre(0, 160, TextWidth, 270)));
        return parts.Canvas.Owner.Add(
            new CupFinished
            {
                mainCanvas = parts.Canvas,
                content = parts.Content,
                confetti = confetti,
                winEffects = splendour,
                stadium = stadium,
                cupRays = cupRays,
                cupImg = cup,
                panel = panel,
                fansImg = picture,
                titlePlate = plate,
                title = plate.AddLabel(
                    Place.Fill(left: 30, right: 30),
                    TextStyle.Headline,
                    TextAlign.Centre,
                    Colours.DarkBlue
                ),
                result = result,
                congratulations = AddTextLine(result, 10, 100, TextStyle.Headline.WithSize(84), Colours.Reward),
                mainText = AddTextLine(result, 10, 60, TextStyle.LargeRow),
                finalPos = result.AddLabel(
                    Place.Top(0, 96, TextWidth, 168),
                    TextStyle.LargeRow.WithSize(42),
                    TextAlign.Centre,
                    lines: 0
                ),
                position = AddTextLine(result, 134, 130, TextStyle.Banner.WithSize(96)),
                continueButton = parts.AddContinueButton(panel, Place.Bottom(0, 48, 440, 100), Colours.Career),
            }
        );
    }

    static Label AddTextLine(Element parent, float y, float height, TextStyle style, Colour? colour = null) =>
        parent.AddLabel(Place.Top(0, y, TextWidth, height), style, TextAlign.Centre, colour);
}
