using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>
/// The background of all menu screens: a blue board with a glow in the colour of the button that opened the screen.
/// </summary>
static class MenuBackground
{
    public static void Build(SceneObject owner, MainMenu menu)
    {
        var board = ScreenCanvas.Overlay(owner, CanvasOrder.MenuBoard, shown: true);
        menu.bgImage = board.Add(new Image(Place.Fill()));
        menu.bgImage.Add(new Backdrop(Backdrop.Blue, Colours.Career, glowShare: .2f, chalk: false));
        var flash = ScreenCanvas.Overlay(owner, CanvasOrder.MenuFlash, shown: true);
        menu.bgEffectImage = flash.Add(new Image(LoadingScreen.GlowPlace, "glow") { Shown = false });
    }
}
