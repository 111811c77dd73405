namespace Strikora.Stage;

/// <summary>Looks for one kind of wrong movement in every frame.</summary>
abstract class MovementDetector
{
    /// <summary>Frames without the wrong movement after which the next one counts as a new finding.</summary>
    const int MinFramesBetweenFindings = 12;

    readonly List<Finding> findings = [];
    readonly Dictionary<object, long> lastWrongFrames = [];

    /// <summary>Kind of this detector's findings, such as ball-jumps, by which findings are counted and filtered.</summary>
    public abstract string FindingKind { get; }
    public IReadOnlyList<Finding> Findings => findings;

    /// <summary>
    /// Whether this wrong movement of a player or element has just begun, and doesn't continue an earlier one.
    /// </summary>
    protected bool IsNew(object subject, long frame)
    {
        bool begins = !lastWrongFrames.TryGetValue(subject, out long last) || frame - last > MinFramesBetweenFindings;
        lastWrongFrames[subject] = frame;
        return begins;
    }

    protected void Report(Finding finding) => findings.Add(finding);
}
