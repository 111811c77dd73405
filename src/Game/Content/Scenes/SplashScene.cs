using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Number 14.</summary>
static class SplashScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Camera").Add<Camera>(c => c.IsMain = true);

        var poster = new SplashPoster();
        new SceneObject("Poster").Add(new CanvasHolder { Canvas = poster });
        new SceneObject("Striker").Add<SplashStriker>(s => s.poster = poster);

        var prompt = new Canvas { Order = 1 };
        prompt.Add(new Button(Place.BottomLeft(96, 176, 400, 104), Loc.Get("splash_tap", ""), Colour.White, 56) { Shines = true }.Hug(52)).Arrive(-80, 0, .15f);
        new SceneObject("Prompt").Add(new CanvasHolder { Canvas = prompt });

        var loading = new Canvas { Order = 2 };
        var indicator = new SceneObject("Loading");
        indicator.Add(new CanvasHolder { Canvas = loading });

        new SceneObject("Splash").Add<Splash>(s => (s.bgTr, s.tapCanvas) = (poster, prompt));
    }
}
