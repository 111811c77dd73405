namespace Strikora.Stage;

/// <summary>Looks for wrong movements of the ball, the players or the camera in a match or level.</summary>
abstract class PitchDetector : MovementDetector
{
    public abstract void Watch(PitchHistory history);

    protected bool IsNew(object subject, PitchHistory history) => IsNew(subject, history.FrameNumber);

    /// <param name="position">Position on the pitch; null for something that concerns the whole picture.</param>
    /// <param name="frames">Frames for which the wrong movement has lasted.</param>
    protected void Report(
        PitchHistory history,
        Vector3? position,
        float size,
        FormattableString text,
        int frames = 1
    ) =>
        Report(
            new Finding(
                FindingKind,
                history.FrameNumber - frames,
                history.FrameNumber,
                position,
                size,
                $"{FormattableString.Invariant(text)}, {PitchHistory.PhaseName}"
            )
        );

    /// <summary>A length in centimetres, which readers can imagine more easily than the pitch's units.</summary>
    protected static string FormatCentimetres(float units) =>
        FormattableString.Invariant($"{units / PitchDimensions.UnitsPerMetre * 100:0} cm");
}
