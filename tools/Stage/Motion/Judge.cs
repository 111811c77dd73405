namespace Strikora.Stage;

/// <summary>Knows one kind of fault, and looks for it in every frame of a match or level.</summary>
abstract class Judge
{
    /// <summary>What goes on without a longer break is one fault.</summary>
    const int Break = 12;

    readonly List<Find> finds = [];
    readonly Dictionary<object, long> lastFrames = [];

    /// <summary>By which its finds are counted and chosen.</summary>
    public abstract string Kind { get; }
    public IReadOnlyList<Find> Finds => finds;

    public abstract void Watch(Footage seen);

    /// <summary>Whether this is a new fault of his, and not the last one that goes on.</summary>
    protected bool Begins(object who, Footage seen)
    {
        bool begins = !lastFrames.TryGetValue(who, out long last) || seen.Frame - last > Break;
        lastFrames[who] = seen.Frame;
        return begins;
    }

    /// <param name="place">Where on the pitch; none for what concerns the whole picture.</param>
    /// <param name="frames">For how many frames it has lasted.</param>
    protected void Tell(Footage seen, Vector3? place, float size, FormattableString text, int frames = 1) =>
        finds.Add(
            new(
                Kind,
                seen.Frame - frames,
                seen.Frame,
                place,
                size,
                $"{FormattableString.Invariant(text)}, {Footage.Phase}"
            )
        );

    /// <summary>As people say it: a footballer's measures are easier to imagine than the pitch's units.</summary>
    protected static string Length(float units) =>
        FormattableString.Invariant($"{units / Sheet.UnitsPerMetre * 100:0} cm");
}
