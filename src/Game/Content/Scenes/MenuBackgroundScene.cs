namespace Strikora.Content;

/// <summary>Scene 3: the loading screen for a match or level that has none of its own.</summary>
static class MenuBackgroundScene
{
    public static void Build(Scene scene) => LoadingScreen.Build(shown: true);
}
