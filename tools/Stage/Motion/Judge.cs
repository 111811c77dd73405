namespace Strikora.Stage;

/// <summary>Looks for one kind of wrong movement in every frame.</summary>
abstract class Judge
{
    /// <summary>Frames without the wrong movement after which it counts as a new finding.</summary>
    const int Break = 12;

    readonly List<Find> finds = [];
    readonly Dictionary<object, long> lastFrames = [];

    /// <summary>Name of the kind. Findings are counted and chosen by it.</summary>
    public abstract string Kind { get; }
    public IReadOnlyList<Find> Finds => finds;

    /// <summary>
    /// Whether a wrong movement of this player or element has just begun, and isn't the last one going on.
    /// </summary>
    protected bool Begins(object who, long frame)
    {
        bool begins = !lastFrames.TryGetValue(who, out long last) || frame - last > Break;
        lastFrames[who] = frame;
        return begins;
    }

    protected void Tell(Find find) => finds.Add(find);
}
