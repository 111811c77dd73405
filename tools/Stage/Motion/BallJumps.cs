namespace Strikora.Stage;

/// <summary>Finds jumps of the ball to another position that neither a kick nor a bounce explains.</summary>
sealed class BallJumps : PitchJudge
{
    /// <summary>
    /// Length in units from which a jump counts: half the ball's width. A shorter one can't be told from a kick.
    /// </summary>
    const float Limit = Sheet.BallDrawnRadius;

    /// <summary>Distance in units that the free ball's velocity explains in the next frame.</summary>
    float flew;

    public override string Kind => "ball-jumps";

    public override void Watch(Footage seen)
    {
        var ball = seen.Ball;
        bool isKicked = ball.LastStep.Length() < flew + Limit / 2; // kicked into legs, off which the ball bounces at once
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
                : "while free";
            Tell(seen, ball.Before, ball.Jump, $"the ball jumps {Length(ball.LastStep.Length())} {owner}");
        }
    }
}
