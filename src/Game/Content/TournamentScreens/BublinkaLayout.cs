using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.TournamentScreens;

namespace Strikora.Content;

/// <summary>The small speech bubble that disappears by itself.</summary>
static class BublinkaLayout
{
    /// <summary>
    /// Builds a bubble on its own canvas. The bubble appears at one of the two anchors, for example at a button.
    /// </summary>
    public static Bublinka Build(SceneObject owner, Place anchor, Place? failAnchor = null)
    {
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Message);
        var group = canvas.Add(new Element(Place.Fill()) { FadesAsOne = true, Alpha = 0 });
        return owner.Add(
            new Bublinka
            {
                bublinka = PratciseBubbleLayout.Build(owner, canvas, group),
                bublinkaCanvas = canvas,
                bublinkaCanvasGroup = group,
                bublinkaAnchor = canvas.Add(new Element(anchor)),
                bublinkaFailAnchor = failAnchor is { } place ? canvas.Add(new Element(place)) : null,
            }
        );
    }
}
