using Strikora.Foundation.Look;

namespace Strikora.Stage;

/// <summary>A large element of a screen that stands there is gone in the next frame, or comes as suddenly.</summary>
sealed class ElementPops : ScreenJudge
{
    /// <summary>In square units of the canvas, a tenth of its width by a quarter of its height.</summary>
    const float Large = 50000;

    /// <summary>Whoever is fainter was about to go.</summary>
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
            Tell(seen, piece, piece.Area, $"comes within a frame");
        }
        foreach (var piece in seen.Gone.Where(piece => piece.Frames > 3 && IsPlain(piece) && seen.IsAlone(piece)))
        {
            Tell(seen, piece, piece.Area, $"goes within a frame");
        }
    }

    static bool IsPlain(Piece piece) =>
        piece.IsDrawn
        && piece.IsOnCanvas
        && piece.Opacity > LeastOpacity
        && piece.Area > Large
        && piece.Element is not (Sparks or Twinkles);
}
