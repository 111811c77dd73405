using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The ring that turns while a screen loads.</summary>
static class LoadingAnimSimpleLayout
{
    public static readonly Template Template = new("LoadingAnimSimple", Build);

    static void Build(SceneObject owner)
    {
        var canvas = new ScreenCanvas(owner, CanvasOrder.ScreenLoadingIndicator) { Modal = true };
        canvas.Add(new Shape(Place.Fill(), Colours.Night.ScaleAlpha(.45f)));
        owner.Add(
            new LoadingAnimSimple
            {
                loadingCanvas = canvas,
                indicator = canvas.Add(new Ring(Place.Centre(0, 0, 120, 120), Colour.White, width: 14)),
            }
        );
    }
}
