namespace Strikora.Stage;

/// <summary>Finds jumps of the ball to another position that neither a kick nor a bounce explains.</summary>
sealed class BallJumpDetector : PitchDetector
{
    /// <summary>
    /// Length in units from which a jump counts: half the ball's width. A shorter jump can't be told from a kick.
    /// </summary>
    const float MinJumpLength = PitchDimensions.VisibleBallRadius;

    /// <summary>Distance in units that the free ball should move until the next frame.</summary>
    float expectedDistance;

    public override string FindingKind => "ball-jumps";

    public override void Watch(PitchHistory seen)
    {
        var ball = seen.Ball;
        bool isKicked = ball.LastStep.Length() < expectedDistance + MinJumpLength / 2; // a ball kicked into legs bounces off at once, but moves no farther than expected
        expectedDistance = Ball.Instance is { HasOwner: false } free ? free.Velocity.Length() * Time.Delta : 0;
        if (
            seen.CanRecogniseJumps
            && !isKicked
            && ball.JumpLength > MinJumpLength
            && !seen.WasCutLastFrame
            && PitchHistory.IsInPicture(ball.Last)
            && PitchHistory.IsInPicture(ball.SecondLast)
        )
        {
            string owner = Ball.Instance?.Owner is SoccerPlayer player
                ? seen.Players.FirstOrDefault(man => man.Player == player) is { } man
                    ? $"to {man.Name}, {man.StateNames}"
                    : ""
                : "while free";
            Report(
                seen,
                ball.Last,
                ball.JumpLength,
                $"the ball jumps {FormatCentimetres(ball.LastStep.Length())} {owner}"
            );
        }
    }
}
