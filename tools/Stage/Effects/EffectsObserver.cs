namespace Strikora.Stage;

/// <summary>Lets all watchers observe a game's picture and sound until it is disposed.</summary>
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

    /// <summary>Descriptions of all effects that didn't reach the player.</summary>
    public IEnumerable<string> Findings => watchers.SelectMany(watcher => watcher.Findings);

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
