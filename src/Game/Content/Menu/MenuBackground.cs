using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>What stands behind all screens: the board, and on it the colour of the button that led there.</summary>
static class MenuBackground
{
    public const int BoardOrder = -30;
    public const int HomeOrder = -20;
    public const int FlashOrder = -10;
    public const int StadiumOrder = -5;

    public static void Build(SceneObject owner, MainMenu menu)
    {
        var board = owner.AddCanvas(new Canvas { Match = Canvas.Whole, Order = BoardOrder });
        menu.bgImage = board.Add(new Image(Place.Fill()));
        menu.bgImage.Add(new Backdrop(Backdrop.Blue, Colours.Career, .2f, chalk: false));
        var flash = owner.AddCanvas(new Canvas { Match = Canvas.Whole, Order = FlashOrder });
        menu.bgEffectImage = flash.Add(new Image(Place.TopRow(-700, -300, -300, 1400), "glow") { Shown = false });
    }
}
