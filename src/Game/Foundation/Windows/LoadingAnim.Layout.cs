using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

public sealed partial class LoadingAnim
{
    const float Size = 320;
    const float Thickness = 17;

    /// <summary>In the middle of a screen of its own, hidden until somebody loads.</summary>
    public static readonly Template Template = new(
        "LoadingAnim",
        owner =>
            Build(
                owner,
                owner.AddCanvas(
                    new Canvas
                    {
                        Match = Canvas.Whole,
                        Order = 90,
                        Modal = true,
                        Shown = false,
                    }
                ),
                Place.Middle(0, 0, Size, Size)
            )
    );

    /// <summary>Puts the rings on any canvas; they show and hide with it.</summary>
    public static LoadingAnim Build(SceneObject owner, Canvas canvas, Place place, float zoom = 1)
    {
        var middle = canvas.Add(new Element(place) { Zoom = new(zoom) });
        Ring Add(float size, Colour colour) => middle.Add(new Ring(Place.Middle(0, 0, size, size), colour, Thickness));
        var outer = Add(250, Colour.White);
        var mid = Add(194, Colours.QuickMatch);
        var inner = Add(138, Colours.Season);
        var centre = Add(82, Colours.Career);
        return owner.Add(
            new LoadingAnim
            {
                loadingCanvas = canvas,
                circleOuter = outer,
                circleMid = mid,
                circleInner = inner,
                center = centre,
            }
        );
    }
}
