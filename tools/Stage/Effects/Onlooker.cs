namespace Strikora.Stage;

/// <summary>Watches all that a game shows and sounds like, from its beginning until he is dismissed.</summary>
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

    /// <summary>What didn't arrive at the player.</summary>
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
