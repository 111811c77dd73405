using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Number 3: what stands before the player while a match gives way to the menu.</summary>
static class MenuBackgroundScene
{
    const int Order = 20;

    public static void Build(Scene scene)
    {
        var holder = new SceneObject("Loading");
        var canvas = holder.AddCanvas(new Canvas { Match = Canvas.Whole, Order = Order, TakesFocus = false, Modal = true });
        canvas.Add(new Backdrop(Backdrop.Blue, Colours.QuickMatch));
        LoadingRings.Add(holder, canvas);
    }
}
