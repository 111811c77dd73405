namespace Strikora.Stage;

/// <summary>Finds elements of a screen that jump to another position instead of sliding there.</summary>
sealed class ElementJumpDetector : ScreenDetector
{
    /// <summary>Length of a jump in canvas units. A shorter one looks like the end of a slide.</summary>
    const float MinJumpLength = 14;

    public override string FindingKind => "element-jumps";

    public override void Watch(ScreenHistory history)
    {
        if (Engine.Interface.Stage.Main.IsNewScreenMostlyCovered)
        {
            return;
        }
        foreach (var piece in history.ShownElements)
        {
            bool wasLaidOut = piece.Size.Last != piece.Size.SecondLast;
            if (
                piece.Centre.JumpLength > MinJumpLength
                && piece.VisibleFrames > 3
                && piece.IsCentreOnCanvas
                && !wasLaidOut
            )
            {
                Report(history, piece, piece.Centre.JumpLength, $"jumps by {piece.Centre.LastStep.Length():0} units");
            }
        }
    }
}
