namespace Strikora.Stage;

/// <summary>Looks for wrong movements of interface elements, in menus as well as in matches.</summary>
abstract class ScreenDetector : MovementDetector
{
    public abstract void Watch(ScreenHistory seen);

    protected void Report(ScreenHistory seen, TrackedElement piece, float size, FormattableString text)
    {
        if (IsNew(piece, seen.FrameNumber))
        {
            string name = ReportNames.PathOf(piece.Element);
            string what = FormattableString.Invariant(text);
            Report(
                new Finding(FindingKind, seen.FrameNumber - 1, seen.FrameNumber, null, size, $"{name} {what}", name)
            );
        }
    }
}
