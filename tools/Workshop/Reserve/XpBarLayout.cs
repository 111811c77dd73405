/*
 * Builds the header row once as a tree of interface elements on an overlay canvas. The pieces that
 * change later go to an XpBar component on the object that owns the canvas, so it needs no search
 * for them.
 */
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>The experience bar between two level badges, at the top of the screen. It starts hidden.</summary>
static class XpBarLayout
{
    const float BadgeSize = 84;

    public static XpBar Build()
    {
        var owner = new SceneObject("Experience");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Header);
        // The widths belong together: a 380 wide bar centred in 560 leaves 90 at each end, so an
        // 84 wide badge fits with a gap of 6.
        var row = canvas.Add(new Element(Place.Top(0, 20, 560, BadgeSize)));
        return owner.Add(
            new XpBar
            {
                mainCanvas = canvas,
                bar = row.Add(
                    new ProgressBar(Place.Centre(0, 0, 380, 44), Colours.Active, value: 0, radius: 8)
                    {
                        BackgroundColour = Colours.Dark,
                    }
                ),
                text = row.AddLabel(Place.Centre(0, 0, 200, 44), TextStyle.RowNumber, TextAlign.Centre),
                psSlider = row.Add(new Twinkles(Place.Centre(0, 0, 90, 90)).Hidden()),
                currentLvl = row.Add(new Image(Place.Left(0, 0, BadgeSize, BadgeSize))),
                nextLvl = row.Add(new Image(Place.Right(0, 0, BadgeSize, BadgeSize))),
            }
        );
    }
}
