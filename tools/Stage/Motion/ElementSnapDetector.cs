namespace Strikora.Stage;

/// <summary>Finds elements of a screen that change their size, rotation or opacity abruptly.</summary>
sealed class ElementSnapDetector : ScreenDetector
{
    const float MaxScaleChange = .1f;
    const float MaxRotationChangeDegrees = 8;
    const float MaxOpacityChange = .35f;

    /// <summary>Smallest area that counts, in square canvas units. Nobody notices changes of a tiny element.</summary>
    const float MinArea = 3000;

    public override string FindingKind => "element-snaps";

    public override void Watch(ScreenHistory history)
    {
        if (Engine.Interface.Stage.Main.IsNewScreenMostlyCovered)
        {
            return;
        }
        foreach (var piece in history.ShownElements)
        {
            if (piece.VisibleFrames <= 3 || !piece.IsCentreOnCanvas || piece.Area < MinArea)
            {
                continue;
            }
            var (look, before) = (piece.RotationOpacityArea.Last, piece.RotationOpacityArea.SecondLast);
            float turn = MeasureJump(
                piece.RotationOpacityArea,
                (from, to) => MathF.Abs(Maths.DeltaAngle(from.X, to.X))
            );
            float fade = MeasureJump(piece.RotationOpacityArea, (from, to) => MathF.Abs(to.Y - from.Y));
            if (piece.Scale.JumpLength > MaxScaleChange)
            {
                var (now, was) = (piece.Scale.Last.X, piece.Scale.SecondLast.X);
                Report(
                    history,
                    piece,
                    piece.Scale.JumpLength,
                    $"changes its scale at once from {was:0.00} to {now:0.00}"
                );
            }
            else if (turn > MaxRotationChangeDegrees)
            {
                Report(history, piece, turn, $"rotates at once from {before.X:0}° to {look.X:0}°");
            }
            else if (fade > MaxOpacityChange)
            {
                Report(history, piece, fade, $"changes its opacity at once from {before.Y:0.00} to {look.Y:0.00}");
            }
        }
    }

    /// <summary>How much more the value changed in one frame than in the frames before and after it.</summary>
    static float MeasureJump(ValueHistory history, Func<Vector3, Vector3, float> measureChange) =>
        measureChange(history.SecondLast, history.Last)
        - MathF.Max(measureChange(history.First, history.SecondLast), measureChange(history.Last, history.Now));
}
