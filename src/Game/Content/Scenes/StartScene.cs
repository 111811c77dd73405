namespace Strikora.Content;

static class StartScene
{
    public static void Build(Scene scene)
    {
        new SceneObject("Start");
    }
}
