using Engine.Drawing;

namespace Strikora.Workshop;

// Opening a level. `LevelRun` plays it.
partial class GameDriver
{
    public PratciseGame Level => PratciseGame.Instance ?? throw Failure("No level is open.");

    /// <summary>Opens the level of a map node directly, up to the level's description.</summary>
    public void OpenLevel(LevelNode node, WeatherType weather = WeatherType.None)
    {
        var before = PratciseGame.Instance;
        node.Choose();
        Scenes.Load(Core.ScenePratcise);
        Await(() => PratciseGame.Instance is { } host && host != before);
        Level.weatherType = weather;
        AwaitLevel();
    }

    /// <summary>Waits until the loading screen has disappeared and the level is completely drawn.</summary>
    public void AwaitLevel()
    {
        // In a window, the first complete picture of a level takes several frames. These frames are drawn even if
        // drawing is off.
        bool paints = Host.Paints;
        Await(
            () =>
            {
                Host.Paints = paints || !WorldPainter.ShowsAll;
                return PratciseGame.Instance is { IsReady: true };
            },
            MatchLimit,
            "the level has loaded"
        );
        Host.Paints = true;
        Frames();
        Await(() => WorldPainter.ShowsAll);
        Host.Paints = paints;
    }

    /// <summary>
    /// Lets the level's bot play the open level, and waits for the buttons of the result. With <see cref="Skill.Idle"/>
    /// nobody plays.
    /// </summary>
    /// <returns>Whether the level was won.</returns>
    public bool PlayLevel(Skill skill)
    {
        var means = Means;
        AwaitLevel();
        var run = new LevelRun(this, skill).Play();
        Means = means;
        if (Level.Phase < LevelPhase.Over)
        {
            throw Failure($"The level didn't end: {run.Fault}.");
        }
        Until(run.Won ? "label_continue" : "pratcise_retry");
        Settle();
        return run.Won;
    }
}
