namespace Strikora.Stage;

/// <summary>Lets all watchers observe a game's picture and sound until it is disposed.</summary>
sealed class Onlooker : IDisposable
{
    readonly GameDriver game;
    readonly Watcher[] watchers;

    public Onlooker(GameDriver game)
    {
        var picture = new Picture();
        var news = new LevelNews();
        watchers =
        [
            new ArrowWatcher(picture),
            new CounterWatcher(news),
            new FansWatcher(news),
            new LineUpWatcher(),
            new MarkWatcher(),
            new NumberWatcher(picture),
            new SilenceWatcher(),
            new SoundWatcher(),
            new SparkWatcher(picture),
            new StrifeWatcher(),
            new TextWatcher(),
        ];
        this.game = game;
        game.BeforeFrame += Look;
    }

    /// <summary>Descriptions of all effects that didn't reach the player.</summary>
    public IEnumerable<string> Faults => watchers.SelectMany(watcher => watcher.Faults);

    public void Dispose()
    {
        game.BeforeFrame -= Look;
        foreach (var watcher in watchers)
        {
            watcher.End();
            (watcher as IDisposable)?.Dispose();
        }
    }

    void Look()
    {
        foreach (var watcher in watchers)
        {
            watcher.Look();
        }
    }
}
