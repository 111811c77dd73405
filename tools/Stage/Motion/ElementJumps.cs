namespace Strikora.Stage;

/// <summary>Finds elements of a screen that jump to another position instead of sliding there.</summary>
sealed class ElementJumps : ScreenJudge
{
    /// <summary>Length of a jump in canvas units. A shorter one looks like the end of a slide.</summary>
    const float Limit = 14;

    public override string Kind => "element-jumps";

    public override void Watch(Glass seen)
    {
        if (Engine.Interface.Stage.Main.IsChanging)
        {
            return;
        }
        foreach (var piece in seen.Shown)
        {
            bool wasLaidOut = piece.Size.Before != piece.Size.Earlier;
            if (piece.Middle.Jump > Limit && piece.Frames > 3 && piece.IsOnCanvas && !wasLaidOut)
            {
                Tell(seen, piece, piece.Middle.Jump, $"jumps by {piece.Middle.LastStep.Length():0} units");
            }
        }
    }
}
