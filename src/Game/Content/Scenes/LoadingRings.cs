using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The turning rings of every loading screen.</summary>
static class LoadingRings
{
    public static LoadingAnim Add(SceneObject holder, Canvas canvas)
    {
        var middle = canvas.Add(new Element(Place.Middle(0, 0, 320, 320)));
        Ring Add(float size, Colour colour) => middle.Add(new Ring(Place.Middle(0, 0, size, size), colour));
        var (outer, mid, inner, centre) = (Add(250, Colour.White), Add(194, Colours.QuickMatch), Add(138, Colours.Season), Add(82, Colours.Career));
        return holder.Add<LoadingAnim>(l => (l.loadingCanvas, l.circleOuter, l.circleMid, l.circleInner, l.center) = (canvas, outer, mid, inner, centre));
    }

    /// <summary>The gap shows that it turns.</summary>
    sealed class Ring(Place place, Colour colour) : Element(place)
    {
        protected override void Draw(Brush brush) => brush.Arc(Size / 2, Size.X, colour, 17, 0, 268);
    }
}
