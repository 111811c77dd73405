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
        var board = ScreenCanvas.CreateOverlay(owner, CanvasOrder.MenuBackground, shown: true);
        menu.bgImage = board.Add(new Image(Place.Fill()));
        menu.bgImage.Add(new Backdrop(Backdrop.Blue, Colours.Career, glowOpacity: .2f, hasPitchLines: false));
        var flash = ScreenCanvas.CreateOverlay(owner, CanvasOrder.MenuGlow, shown: true);
        menu.bgEffectImage = flash.Add(new Image(LoadingScreen.GlowPlace, "glow") { Shown = false });
    }
}
