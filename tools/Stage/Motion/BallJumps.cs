namespace Strikora.Stage;

/// <summary>The ball is somewhere else all at once, and neither kick nor bounce has sent it there.</summary>
sealed class BallJumps : PitchJudge
{
    /// <summary>Half a ball's width. Less can't be told from a kick.</summary>
    const float Limit = Sheet.BallDrawnRadius;

    /// <summary>How far it flew by itself in the frame before.</summary>
    float flew;

    public override string Kind => "ball-jumps";

    public override void Watch(Footage seen)
    {
        var ball = seen.Ball;
        bool isKicked = ball.LastStep.Length() < flew + Limit / 2; // into legs, off which it bounces at once
        flew = Ball.Instance is { HasOwner: false } free ? free.Velocity.Length() * Time.Delta : 0;
        if (
            seen.HasPast
            && !isKicked
            && ball.Jump > Limit
            && !seen.WasCut
            && Footage.Shows(ball.Before)
            && Footage.Shows(ball.Earlier)
        )
        {
            string owner = Ball.Instance?.Owner is SoccerPlayer player
                ? seen.Men.FirstOrDefault(man => man.Player == player) is { } man
                    ? $"to {man.Name}, {man.Doing}"
                    : ""
                : "free";
            Tell(seen, ball.Before, ball.Jump, $"the ball jumps {Length(ball.LastStep.Length())} {owner}");
        }
    }
}
