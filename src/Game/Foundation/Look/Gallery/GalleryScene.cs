using Engine.Drawing;
using Engine.Interface;
using Strikora.Content;

namespace Strikora.Foundation.Look.Gallery;

/// <summary>Everything that screens are made of, to be looked at and played with.</summary>
static class GalleryScene
{
    [DevelopmentScene("gallery")]
    static void Build(Scene scene)
    {
        new SceneObject("Camera").Add<Camera>(c => c.IsMain = true);
        var canvas = new SceneObject("Gallery").AddCanvas(new Canvas { Match = Canvas.Whole });
        canvas.Add(new Board(Board.Blue, Colours.QuickMatch, 0, chalk: false));
        canvas.Add(new Label(Place.TopLeft(56, 34, 600, 64), Role.Display, 64, "Parts"));
        canvas.Main = canvas.Add(new PartsPage()).Main;
    }
}
