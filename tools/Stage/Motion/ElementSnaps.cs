namespace Strikora.Stage;

/// <summary>An element of a screen is larger, turned or fainter all at once.</summary>
sealed class ElementSnaps : ScreenJudge
{
    const float ZoomLimit = .1f;
    const float TurnLimit = 8;
    const float OpacityLimit = .35f;

    /// <summary>In square units of the canvas. Nobody sees that a dot changes.</summary>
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
                Tell(seen, piece, piece.Zoom.Jump, $"is {now:0.00} times as wide after {was:0.00}");
            }
            else if (turn > TurnLimit)
            {
                Tell(seen, piece, turn, $"is turned by {look.X:0}° after {before.X:0}°");
            }
            else if (fade > OpacityLimit)
            {
                Tell(seen, piece, fade, $"has an opacity of {look.Y:0.00} after {before.Y:0.00}");
            }
        }
    }

    /// <summary>How much more it changed in the last frame than in those around it.</summary>
    static float Jump(Trail look, Func<Vector3, Vector3, float> step) =>
        step(look.Earlier, look.Before) - MathF.Max(step(look.First, look.Earlier), step(look.Before, look.Now));
}
