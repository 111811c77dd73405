using Engine.Drawing;

namespace Strikora.Workshop;

// The way into a level. LevelRun plays it.
partial class GameDriver
{
    public PratciseGame Level => PratciseGame.Instance ?? throw Failure("No level is open.");

    /// <summary>Straight into a node's level, up to its description.</summary>
    public void OpenLevel(LevelNode node, WeatherType weather = WeatherType.None)
    {
        var before = PratciseGame.Instance;
        node.Choose();
        Scenes.Load(Core.ScenePratcise);
        Await(() => PratciseGame.Instance is { } host && host != before);
        Level.weatherType = weather;
        AwaitLevel();
    }

    /// <summary>Until the loading screen has given way to the level.</summary>
    public void AwaitLevel()
    {
        // In a window things take a few frames to be drawn for the first time; no others are drawn for that.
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

    /// <summary>Lets the level's bot play the open level, or nobody, and waits for the result's buttons.</summary>
    /// <returns>Whether it was won.</returns>
    public bool PlayLevel(Skill skill)
    {
        var means = Means;
        AwaitLevel();
        var run = new LevelRun(this, skill).Play();
        Means = means;
        if (Level.Phase < LevelPhase.Over)
        {
            throw Failure($"The level came to no end: {run.Fault}.");
        }
        Until(run.Won ? "label_continue" : "pratcise_retry");
        Settle();
        return run.Won;
    }
}
