using Strikora.Foundation.Look;

namespace Strikora.Stage;

/// <summary>Finds large elements of a screen that appear or disappear from one frame to the next.</summary>
sealed class ElementPops : ScreenJudge
{
    /// <summary>
    /// Smallest area of a large element in square canvas units: a tenth of the screen's width by a quarter of its
    /// height.
    /// </summary>
    const float Large = 50000;

    /// <summary>Opacity from which an element counts. A fainter one was already fading out.</summary>
    const float LeastOpacity = .4f;

    public override string Kind => "element-pops";

    public override void Watch(Glass seen)
    {
        if (Engine.Interface.Stage.Main.IsChanging)
        {
            return;
        }
        foreach (var piece in seen.Shown.Where(piece => piece.Frames == 1 && IsPlain(piece) && seen.IsAlone(piece)))
        {
            Tell(seen, piece, piece.Area, $"appears from one frame to the next");
        }
        foreach (var piece in seen.Gone.Where(piece => piece.Frames > 3 && IsPlain(piece) && seen.IsAlone(piece)))
        {
            Tell(seen, piece, piece.Area, $"disappears from one frame to the next");
        }
    }

    static bool IsPlain(Piece piece) =>
        piece.IsDrawn
        && piece.IsOnCanvas
        && piece.Opacity > LeastOpacity
        && piece.Area > Large
        && piece.Element is not (Sparks or Twinkles);
}
