namespace Strikora.Content;

/// <summary>Every scene of the game by its build number.</summary>
public static class GameScenes
{
    public const int First = 0;

    public static void Define()
    {
        Scenes.Define(First, "Start", StartScene.Build);
        Scenes.Define(Core.SceneMainMenu, "MainMenu", MainMenuScene.Build);
        Scenes.Define(Core.SceneSplash, "Splash", SplashScene.Build);
    }
}
