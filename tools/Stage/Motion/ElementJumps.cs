namespace Strikora.Stage;

/// <summary>An element of a screen is elsewhere all at once, and hasn't slid there.</summary>
sealed class ElementJumps : ScreenJudge
{
    /// <summary>In units of the canvas. Less looks like the end of a slide.</summary>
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
