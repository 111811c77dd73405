/*
 * Loads a match or a practice level while the painter reports an incomplete picture, and expects
 * the loading canvas to disappear within 40 seconds all the same.
 */
using Engine.Drawing;

namespace Strikora.Tests.Match;

/// <summary>Play begins even if something on the pitch can never be drawn.</summary>
public class LoadingTests
{
    [Theory]
    [InlineData(Core.SceneMain)]
    [InlineData(Core.ScenePratcise)]
    public void The_loading_screen_does_not_wait_for_ever(int scene)
    {
        using var game = new GameDriver();
        if (scene == Core.SceneMain)
        {
            MatchScenes.SetUpQuickMatch(userPlays: true);
        }
        else
        {
            LevelNode.FindByName("career 43").SetAsNextGame();
        }
        WorldPainter.IsPictureComplete = false;
        try
        {
            Scenes.Load(scene);
            game.WaitUntil(() => GameBase.Current is { bgCanvas.Shown: false }, timeoutSeconds: 40);
        }
        finally
        {
            // The flag is static, so it is restored even after a timeout; otherwise later tests
            // would inherit it.
            WorldPainter.IsPictureComplete = true;
        }
    }
}
