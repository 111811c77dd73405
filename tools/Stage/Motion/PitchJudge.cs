namespace Strikora.Stage;

/// <summary>Watches a match or level: ball, men and camera.</summary>
abstract class PitchJudge : Judge
{
    public abstract void Watch(Footage seen);

    protected bool Begins(object who, Footage seen) => Begins(who, seen.Frame);

    /// <param name="place">Where on the pitch; none for what concerns the whole picture.</param>
    /// <param name="frames">For how many frames it has lasted.</param>
    protected void Tell(Footage seen, Vector3? place, float size, FormattableString text, int frames = 1) =>
        Tell(
            new Find(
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
