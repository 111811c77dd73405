using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

public sealed partial class LoadingAnimSimple
{
    public static readonly Template Template = new(
        "LoadingAnimSimple",
        owner =>
        {
            var canvas = owner.AddCanvas(
                new Canvas
                {
                    Match = Canvas.Whole,
                    Order = 80,
                    Modal = true,
                    Shown = false,
                }
            );
            canvas.Add(new Shape(Place.Fill(), Colours.Night.Fade(.45f)));
            owner.Add(
                new LoadingAnimSimple
                {
                    loadingCanvas = canvas,
                    indicator = canvas.Add(new Ring(Place.Middle(0, 0, 120, 120), Colour.White, 14)),
                }
            );
        }
    );
}
