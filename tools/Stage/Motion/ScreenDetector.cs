namespace Strikora.Stage;

/// <summary>Looks for wrong movements of interface elements, in menus as well as in matches.</summary>
abstract class ScreenDetector : MovementDetector
{
    public abstract void Watch(ScreenHistory history);

    protected void Report(ScreenHistory history, TrackedElement piece, float size, FormattableString text)
    {
        if (IsNew(piece, history.FrameNumber))
        {
            string name = ReportNames.PathOf(piece.Element);
            string what = FormattableString.Invariant(text);
            Report(
                new Finding(
                    FindingKind,
                    history.FrameNumber - 1,
                    history.FrameNumber,
                    null,
                    size,
                    $"{name} {what}",
                    name
                )
            );
        }
    }
}
