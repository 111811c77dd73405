namespace Strikora.Stage;

/// <summary>Watches one kind of effect, and reports each effect that doesn't reach the player.</summary>
abstract class EffectWatcher
{
    readonly HashSet<string> findings = [];

    /// <summary>Descriptions of the reported effects, each with the reason why it doesn't reach the player.</summary>
    public IReadOnlyCollection<string> Findings => findings;

    /// <summary>Checks what the last frame has shown. It is called before each frame.</summary>
    public abstract void Look();

    /// <summary>Judges what was still going on when the screen, level or match ended.</summary>
    public virtual void End() { }

    protected void Report(string fault) => findings.Add(fault);

    protected static string FormatSeconds(int frames) =>
        FormattableString.Invariant($"{frames * GameDriver.FrameSeconds:0.0#} s");
}
