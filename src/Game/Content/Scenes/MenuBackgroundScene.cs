namespace Strikora.Content;

/// <summary>Number 3: what stands before the player while a game without a loading screen of its own gives way to the menu.</summary>
static class MenuBackgroundScene
{
    public static void Build(Scene scene) => LoadingScreen.Build(shown: true);
}
