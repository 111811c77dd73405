namespace Strikora.Stage;

/// <summary>Watches one kind of effect, and reports each effect that the user can't see, read or hear.</summary>
abstract class EffectWatcher
{
    readonly HashSet<string> findings = [];

    /// <summary>Descriptions of the reported effects, each with the reason why the user misses it.</summary>
    public IReadOnlyCollection<string> Findings => findings;

    /// <summary>Checks what the last frame has shown. It is called before each frame.</summary>
    public abstract void Look();

    /// <summary>Judges the effects that were still going on when the screen, level or match ended.</summary>
    public virtual void FinishWatching() { }

    protected void Report(string fault) => findings.Add(fault);

    protected static string FormatSeconds(int frames) =>
        FormattableString.Invariant($"{frames * GameDriver.FrameSeconds:0.0#} s");
}
