namespace Strikora.Content;

/// <summary>Every scene of the game by its build number.</summary>
public static class GameScenes
{
    public static void Define()
    {
        Scenes.Define(0, "Start", StartScene.Build);
    }
}
