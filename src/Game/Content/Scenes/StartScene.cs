using Engine.Drawing;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>Scene 0: an empty scene that opens the splash.</summary>
static class StartScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { Order = -1 });
        new SceneObject("Bootstrap").Add<Bootstrap>();
    }
}
