namespace Strikora.Stage;

/// <summary>Finds jumps of the ball to another position that neither a kick nor a bounce explains.</summary>
sealed class BallJumpDetector : PitchDetector
{
    /// <summary>
    /// Length in units from which a jump counts: half the ball's width. A shorter one can't be told from a kick.
    /// </summary>
    const float MinJump = PitchDimensions.VisibleBallRadius;

    /// <summary>Distance in units that the free ball's velocity explains in the next frame.</summary>
    float expectedDistance;

    public override string Kind => "ball-jumps";

    public override void Watch(PitchHistory seen)
    {
        var ball = seen.Ball;
        bool isKicked = ball.LastStep.Length() < expectedDistance + MinJump / 2; // kicked into legs, off which the ball bounces at once
        expectedDistance = Ball.Instance is { HasOwner: false } free ? free.Velocity.Length() * Time.Delta : 0;
        if (
            seen.HasHistory
            && !isKicked
            && ball.JumpLength > MinJump
            && !seen.WasCut
            && PitchHistory.IsInPicture(ball.Last)
            && PitchHistory.IsInPicture(ball.SecondLast)
        )
        {
            string owner = Ball.Instance?.Owner is SoccerPlayer player
                ? seen.Players.FirstOrDefault(man => man.Player == player) is { } man
                    ? $"to {man.Name}, {man.StateNames}"
                    : ""
                : "while free";
            Report(seen, ball.Last, ball.JumpLength, $"the ball jumps {InCentimetres(ball.LastStep.Length())} {owner}");
        }
    }
}
