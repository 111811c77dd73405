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

    public override void Watch(ScreenHistory seen)
    {
        if (Engine.Interface.Stage.Main.IsLastScreenCovering)
        {
            return;
        }
        foreach (
            var piece in seen.ShownElements.Where(piece =>
                piece.VisibleFrames == 1 && IsNoticeable(piece) && seen.HasChangedAlone(piece)
            )
        )
        {
            Report(seen, piece, piece.Area, $"appears from one frame to the next");
        }
        foreach (
            var piece in seen.DisappearedElements.Where(piece =>
                piece.VisibleFrames > 3 && IsNoticeable(piece) && seen.HasChangedAlone(piece)
            )
        )
        {
            Report(seen, piece, piece.Area, $"disappears from one frame to the next");
        }
    }

    static bool IsNoticeable(TrackedElement piece) =>
        piece.HasOwnDrawing
        && piece.IsOnCanvas
        && piece.Opacity > MinOpacity
        && piece.Area > MinArea
        && piece.Element is not (Sparks or Twinkles);
}
