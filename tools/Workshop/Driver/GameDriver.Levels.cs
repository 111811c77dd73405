using Engine.Drawing;
using Engine.Host;

namespace Strikora.Workshop;

// Opens levels. `LevelRun` plays them.
partial class GameDriver
{
    public PratciseGame Level => PratciseGame.Instance ?? throw CreateFailure("No level is open.");

    /// <summary>Opens the level of a map node directly, up to the level's description.</summary>
    public void OpenLevel(LevelNode node, WeatherType weather = WeatherType.None)
    {
        var before = PratciseGame.Instance;
        node.SetAsNextGame();
        Scenes.Load(Core.ScenePratcise);
        WaitUntil(() => PratciseGame.Instance is { } host && host != before);
        Level.weatherType = weather;
        WaitForLevel();
    }

    /// <summary>Waits until the loading screen has disappeared and the level is completely drawn.</summary>
    public void WaitForLevel()
    {
        // The level waits until its first picture is complete. In a window this takes several frames, so drawing stays on
        // until then.
        bool paints = GameHost.DrawsFrames;
        WaitUntil(
            () =>
            {
                GameHost.DrawsFrames = paints || !WorldPainter.IsPictureComplete;
                return PratciseGame.Instance is { IsReady: true };
            },
            LongTimeoutSeconds,
            "the level has loaded"
        );
        GameHost.DrawsFrames = true;
        RunFrames();
        WaitUntil(() => WorldPainter.IsPictureComplete);
        GameHost.DrawsFrames = paints;
    }

    /// <summary>
    /// Lets the level's bot play the open level, and waits for the buttons of the result. With <see cref="Skill.Idle"/>
    /// nobody plays.
    /// </summary>
    /// <returns>Whether the level was won.</returns>
    public bool PlayLevel(Skill skill)
    {
        var means = CurrentDevice;
        WaitForLevel();
        var run = new LevelRun(this, skill).Play();
        CurrentDevice = means;
        if (Level.Phase < LevelPhase.Over)
        {
            throw CreateFailure($"The level didn't end: {run.Error}.");
        }
        WaitFor(run.IsWon ? "label_continue" : "pratcise_retry");
        WaitForAnimations();
        return run.IsWon;
    }
}
