namespace Strikora.Stage;

/// <summary>Knows one kind of fault, and looks for it in every frame of a match or level.</summary>
abstract class Judge
{
    readonly List<Find> finds = [];

    /// <summary>By which its finds are counted and chosen.</summary>
    public abstract string Kind { get; }
    public IReadOnlyList<Find> Finds => finds;

    public abstract void Watch(Footage seen);

    protected void Tell(Footage seen, Vector3 place, float size, string text, int frames = 1) =>
        finds.Add(new(Kind, seen.Frame - frames, seen.Frame, place, size, $"{text}, {Footage.Phase}"));

    /// <summary>As people say it: a footballer's measures are easier to imagine than the pitch's units.</summary>
    protected static string Length(float units) =>
        FormattableString.Invariant($"{units / Sheet.UnitsPerMetre * 100:0} cm");
}
