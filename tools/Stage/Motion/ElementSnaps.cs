namespace Strikora.Stage;

/// <summary>Finds elements of a screen that change their size, rotation or opacity abruptly.</summary>
sealed class ElementSnaps : ScreenJudge
{
    const float ZoomLimit = .1f;
    const float TurnLimit = 8;
    const float OpacityLimit = .35f;

    /// <summary>Smallest area that counts, in square canvas units. Nobody notices changes of a tiny element.</summary>
    const float Small = 3000;

    public override string Kind => "element-snaps";

    public override void Watch(Glass seen)
    {
        if (Engine.Interface.Stage.Main.IsChanging)
        {
            return;
        }
        foreach (var piece in seen.Shown)
        {
            if (piece.Frames <= 3 || !piece.IsOnCanvas || piece.Area < Small)
            {
                continue;
            }
            var (look, before) = (piece.Look.Before, piece.Look.Earlier);
            float turn = Jump(piece.Look, (from, to) => MathF.Abs(Maths.DeltaAngle(from.X, to.X)));
            float fade = Jump(piece.Look, (from, to) => MathF.Abs(to.Y - from.Y));
            if (piece.Zoom.Jump > ZoomLimit)
            {
                var (now, was) = (piece.Zoom.Before.X, piece.Zoom.Earlier.X);
                Tell(seen, piece, piece.Zoom.Jump, $"changes its scale at once from {was:0.00} to {now:0.00}");
            }
            else if (turn > TurnLimit)
            {
                Tell(seen, piece, turn, $"rotates at once from {before.X:0}° to {look.X:0}°");
            }
            else if (fade > OpacityLimit)
            {
                Tell(seen, piece, fade, $"changes its opacity at once from {before.Y:0.00} to {look.Y:0.00}");
            }
        }
    }

    /// <summary>How much more the value changed in one frame than in the frames before and after it.</summary>
    static float Jump(Trail look, Func<Vector3, Vector3, float> step) =>
        step(look.Earlier, look.Before) - MathF.Max(step(look.First, look.Earlier), step(look.Before, look.Now));
}
