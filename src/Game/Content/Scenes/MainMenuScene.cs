using Engine.Drawing;

namespace Strikora.Content;

/// <summary>Number 1.</summary>
static class MainMenuScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Camera").Add<Camera>(c => c.IsMain = true);
    }
}
