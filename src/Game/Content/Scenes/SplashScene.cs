using Engine.Drawing;

namespace Strikora.Content;

/// <summary>Number 14.</summary>
static class SplashScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Camera").Add<Camera>(c => c.IsMain = true);
        new SceneObject("Splash").Add<Splash>();
    }
}
