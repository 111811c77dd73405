using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The turning rings of every loading screen.</summary>
static class LoadingRings
{
    const float Size = 320, Thickness = 17;

    /// <summary>In the middle of the canvas, or elsewhere and smaller.</summary>
    public static LoadingAnim Add(SceneObject holder, Canvas canvas, Place? place = null, float zoom = 1)
    {
        var middle = canvas.Add(new Element(place ?? Place.Middle(0, 0, Size, Size)) { Zoom = new(zoom) });
        Ring Add(float size, Colour colour) => middle.Add(new Ring(Place.Middle(0, 0, size, size), colour, Thickness));
        var (outer, mid, inner, centre) = (Add(250, Colour.White), Add(194, Colours.QuickMatch), Add(138, Colours.Season), Add(82, Colours.Career));
        return holder.Add<LoadingAnim>(l => (l.loadingCanvas, l.circleOuter, l.circleMid, l.circleInner, l.center) = (canvas, outer, mid, inner, centre));
    }
}
