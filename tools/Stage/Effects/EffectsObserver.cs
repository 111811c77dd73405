namespace Strikora.Stage;

/// <summary>Runs all effect watchers before each frame of a game, until the observer is disposed.</summary>
sealed class EffectsObserver : IDisposable
{
    readonly GameDriver game;
    readonly EffectWatcher[] watchers;

    public EffectsObserver(GameDriver game)
    {
        var picture = new PitchVisibility();
        var news = new LevelVerdicts();
        watchers =
        [
            new ArrowWatcher(picture),
            new CounterWatcher(news),
            new FansWatcher(news),
            new LineUpWatcher(),
            new PitchMarkWatcher(),
            new FloatingNumberWatcher(picture),
            new MissingSoundWatcher(),
            new SoundWatcher(),
            new ParticleWatcher(picture),
            new MovementConflictWatcher(),
            new TextWatcher(),
        ];
        this.game = game;
        game.BeforeFrame += Look;
    }

    /// <summary>Descriptions of all effects that the user couldn't see, read or hear.</summary>
    public IEnumerable<string> Findings => watchers.SelectMany(watcher => watcher.Findings);

    public void Dispose()
    {
        game.BeforeFrame -= Look;
        foreach (var watcher in watchers)
        {
            watcher.FinishWatching();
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
