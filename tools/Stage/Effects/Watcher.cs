namespace Strikora.Stage;

/// <summary>Looks out for one kind of effect, and tells of each that doesn't arrive at the player.</summary>
abstract class Watcher
{
    readonly HashSet<string> faults = [];

    /// <summary>Each says which effect it is and why it doesn't arrive.</summary>
    public IReadOnlyCollection<string> Faults => faults;

    /// <summary>Before each frame, at what the last one has brought.</summary>
    public abstract void Look();

    /// <summary>The screen, level or match is over: what still went on then is judged too.</summary>
    public virtual void End() { }

    protected void Tell(string fault) => faults.Add(fault);

    protected static string Seconds(int frames) =>
        FormattableString.Invariant($"{frames * GameDriver.FrameSeconds:0.0#} s");
}
