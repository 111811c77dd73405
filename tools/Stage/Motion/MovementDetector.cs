namespace Strikora.Stage;

/// <summary>Looks for one kind of wrong movement in every frame.</summary>
abstract class MovementDetector
{
    /// <summary>Frames without the wrong movement after which it counts as a new finding.</summary>
    const int MinBreakFrames = 12;

    readonly List<Finding> findings = [];
    readonly Dictionary<object, long> lastFrames = [];

    /// <summary>Name of the kind. Findings are counted and chosen by it.</summary>
    public abstract string Kind { get; }
    public IReadOnlyList<Finding> Findings => findings;

    /// <summary>
    /// Whether a wrong movement of this player or element has just begun, and isn't the last one going on.
    /// </summary>
    protected bool IsNew(object subject, long frame)
    {
        bool begins = !lastFrames.TryGetValue(subject, out long last) || frame - last > MinBreakFrames;
        lastFrames[subject] = frame;
        return begins;
    }

    protected void Report(Finding finding) => findings.Add(finding);
}
