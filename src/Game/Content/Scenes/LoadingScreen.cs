using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The board with the turning rings: the same in every scene, so that the change between two does not show.</summary>
static class LoadingScreen
{
    /// <summary>Far beyond the upper edge, so that the screen is lit from above.</summary>
    public static readonly Place GlowPlace = Place.TopRow(-700, -300, -300, 1400);

    /// <summary>In the centre circle.</summary>
    static readonly Place middle = Place.Middle(0, 50, 320, 320);

    public static (LoadingAnim Rings, Canvas Canvas, Image Glow) Build(bool shown)
    {
        var holder = new SceneObject("Loading");
        var canvas = holder.AddCanvas(
            new Canvas
            {
                Match = Canvas.Whole,
                Order = CanvasOrder.LoadingScreen,
                TakesFocus = false,
                Modal = true,
                Shown = shown,
            }
        );
        canvas.Add(new Backdrop(Backdrop.Blue, Colours.QuickMatch, glowShare: 0));
        var glow = canvas.Add(new Image(GlowPlace, "glow", Colours.QuickMatch.Fade(.16f)));
        return (LoadingAnimLayout.Build(holder, canvas, middle), canvas, glow);
    }
}
