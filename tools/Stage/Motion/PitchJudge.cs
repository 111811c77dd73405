namespace Strikora.Stage;

/// <summary>Looks for wrong movements of the ball, the players or the camera in a match or level.</summary>
abstract class PitchJudge : Judge
{
    public abstract void Watch(Footage seen);

    protected bool Begins(object who, Footage seen) => Begins(who, seen.Frame);

    /// <param name="place">Position on the pitch; null for something that concerns the whole picture.</param>
    /// <param name="frames">Frames for which the wrong movement has lasted.</param>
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

    /// <summary>A length in centimetres, which readers can imagine more easily than the pitch's units.</summary>
    protected static string Length(float units) =>
        FormattableString.Invariant($"{units / Sheet.UnitsPerMetre * 100:0} cm");
}
