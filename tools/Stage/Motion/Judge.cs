namespace Strikora.Stage;

/// <summary>Knows one kind of fault, and looks for it in every frame.</summary>
abstract class Judge
{
    /// <summary>What goes on without a longer break is one fault.</summary>
    const int Break = 12;

    readonly List<Find> finds = [];
    readonly Dictionary<object, long> lastFrames = [];

    /// <summary>By which its finds are counted and chosen.</summary>
    public abstract string Kind { get; }
    public IReadOnlyList<Find> Finds => finds;

    /// <summary>Whether this is a new fault of his, and not the last one that goes on.</summary>
    protected bool Begins(object who, long frame)
    {
        bool begins = !lastFrames.TryGetValue(who, out long last) || frame - last > Break;
        lastFrames[who] = frame;
        return begins;
    }

    protected void Tell(Find find) => finds.Add(find);
}
