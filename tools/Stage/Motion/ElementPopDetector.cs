using Strikora.Foundation.Look;

namespace Strikora.Stage;

/// <summary>Finds large elements of a screen that appear or disappear from one frame to the next.</summary>
sealed class ElementPopDetector : ScreenDetector
{
    /// <summary>
    /// Smallest area of a large element in square canvas units: a tenth of the screen's width by a quarter of its
    /// height.
    /// </summary>
    const float MinArea = 50000;

    /// <summary>Opacity from which an element counts. A fainter one was already fading out.</summary>
    const float MinOpacity = .4f;

    public override string FindingKind => "element-pops";

    public override void Watch(ScreenHistory history)
    {
        if (Engine.Interface.Stage.Main.IsNewScreenMostlyCovered)
        {
            return;
        }
        foreach (
            var piece in history.ShownElements.Where(piece =>
                piece.VisibleFrames == 1 && IsNoticeable(piece) && history.HasChangedAlone(piece)
            )
        )
        {
            Report(history, piece, piece.Area, $"appears from one frame to the next");
        }
        foreach (
            var piece in history.DisappearedElements.Where(piece =>
                piece.VisibleFrames > 3 && IsNoticeable(piece) && history.HasChangedAlone(piece)
            )
        )
        {
            Report(history, piece, piece.Area, $"disappears from one frame to the next");
        }
    }

    static bool IsNoticeable(TrackedElement piece) =>
        piece.HasOwnDrawing
        && piece.IsCentreOnCanvas
        && piece.Opacity > MinOpacity
        && piece.Area > MinArea
        && piece.Element is not (Sparks or Twinkles);
}
