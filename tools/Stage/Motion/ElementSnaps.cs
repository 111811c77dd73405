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
        foreach (var piece in seen.Shown)
        {
            if (piece.Frames <= 3 || !piece.IsOnCanvas || piece.Area < Small)
            {
                continue;
            }
            if (piece.Zoom.Jump > ZoomLimit)
            {
                Tell(
                    seen,
                    piece,
                    piece.Zoom.Jump,
                    $"is {piece.Zoom.Before.X:0.00} times as wide after {piece.Zoom.Earlier.X:0.00}"
                );
            }
            else if (Jump(look => look.X) is > TurnLimit and < 180)
            {
                Tell(
                    seen,
                    piece,
                    Jump(look => look.X),
                    $"is turned by {piece.Look.Before.X:0}° after {piece.Look.Earlier.X:0}°"
                );
            }
            else if (Jump(look => look.Y) > OpacityLimit)
            {
                Tell(
                    seen,
                    piece,
                    Jump(look => look.Y),
                    $"has an opacity of {piece.Look.Before.Y:0.00} after {piece.Look.Earlier.Y:0.00}"
                );
            }

            float Jump(Func<Vector3, float> part)
            {
                var look = piece.Look;
                float step = Step(look.Earlier, look.Before);
                return step - MathF.Max(Step(look.First, look.Earlier), Step(look.Before, look.Now));

                float Step(Vector3 from, Vector3 to) => MathF.Abs(part(to) - part(from));
            }
        }
    }
}
