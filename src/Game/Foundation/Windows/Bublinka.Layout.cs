using Engine.Interface;

namespace Strikora.Foundation;

public sealed partial class Bublinka
{
    /// <summary>A bubble on a canvas of its own. The anchors are places on that screen, such as a button's.</summary>
    public static Bublinka Build(SceneObject owner, Place anchor, Place? failAnchor = null)
    {
        var canvas = owner.AddCanvas(
            new Canvas
            {
                Match = Canvas.Whole,
                Order = 9,
                TakesInput = false,
                Shown = false,
            }
        );
        var group = canvas.Add(new Element(Place.Fill()) { FadesAsOne = true, Alpha = 0 });
        var bubble = PratciseBubble.Build(owner, canvas, group);
        return owner.Add(
            new Bublinka
            {
                bublinka = bubble,
                bublinkaCanvas = canvas,
                bublinkaCanvasGroup = group,
                bublinkaAnchor = canvas.Add(new Element(anchor)),
                bublinkaFailAnchor = failAnchor is { } place ? canvas.Add(new Element(place)) : null,
            }
        );
    }
}
