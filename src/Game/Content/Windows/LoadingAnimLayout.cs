using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The four rings that turn while a scene loads.</summary>
static class LoadingAnimLayout
{
    const float Size = 320;
    const float RingThickness = 17;

    /// <summary>The rings at the centre of their own canvas, which stays hidden until something loads.</summary>
    public static readonly Template Template = new(
        "LoadingAnim",
        owner =>
            Build(
                owner,
                new ScreenCanvas(owner, CanvasOrder.SceneLoadingIndicator) { Modal = true },
                Place.Centre(0, 0, Size, Size)
            )
    );

    /// <summary>Adds the rings to any canvas, with which they appear and disappear.</summary>
    public static LoadingAnim Build(SceneObject owner, Canvas canvas, Place place, float scale = 1)
    {
        var middle = canvas.Add(new Element(place) { Scale = new(scale) });
        return owner.Add(
            new LoadingAnim
            {
                loadingCanvas = canvas,
                circleOuter = AddRing(middle, size: 250, Colour.White),
                circleMid = AddRing(middle, size: 194, Colours.QuickMatch),
                circleInner = AddRing(middle, size: 138, Colours.Season),
                center = AddRing(middle, size: 82, Colours.Career),
            }
        );
    }

    static Ring AddRing(Element parent, float size, Colour colour) =>
        parent.Add(new Ring(Place.Centre(0, 0, size, size), colour, RingThickness));
}
