using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>Scene 14: the splash screen.</summary>
static class SplashScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { IsMain = true });

        var poster = new SceneObject("Poster").AddCanvas(new SplashPoster());
        new SceneObject("Striker").Add(new SplashStriker { poster = poster });

        // The prompt only looks like a button: any key or touch continues.
        var prompt = new SceneObject("Prompt").AddCanvas(
            new Canvas
            {
                HeightWeight = Canvas.FitWholeReference,
                Order = CanvasOrder.SplashPrompt,
                TakesInput = false,
            }
        );
        var button = prompt.Add(
            new Button(Place.BottomLeft(96, 176, 400, 104), Loc.Get("splash_tap", ""), Colour.White, fontSize: 56)
            {
                HasShine = true,
            }.FitToContent(52)
        );
        button.Add(
            new ShortcutBadge("Enter", "A", Colours.Claim)
            {
                Place = Place.BottomRight(-30, -34, 52, 52),
                ShowsKeyForMouse = true,
            }
        );
        button.SlideIn(-80, 0, .15f);

        // The loading rings appear where the prompt was.
        var loading = new SceneObject("Loading");
        var rings = LoadingAnimLayout.Build(
            loading,
            loading.AddCanvas(new Canvas { Order = CanvasOrder.SplashLoadingIndicator, Shown = false }),
            Place.BottomLeft(96, 148, 320, 320),
            scale: .5f
        );

        new SceneObject("Splash").Add(
            new Splash
            {
                bgTr = poster,
                tapCanvas = prompt,
                loadingAnim = rings,
            }
        );
    }
}
