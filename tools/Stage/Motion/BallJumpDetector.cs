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

    public override void Watch(PitchHistory history)
    {
        var ball = history.Ball;
        bool isExplainedBySpeed = ball.LastStep.Length() < expectedDistance + MinJumpLength / 2; // a ball that bounces off a player changes direction at once, but moves no farther than its speed allows
        expectedDistance = Ball.Instance is { HasOwner: false } free ? free.Velocity.Length() * Time.Delta : 0;
        if (
            history.CanRecogniseJumps
            && !isExplainedBySpeed
            && ball.JumpLength > MinJumpLength
            && !history.WasCutLastFrame
            && PitchHistory.IsInPicture(ball.Last)
            && PitchHistory.IsInPicture(ball.SecondLast)
        )
        {
            string owner = Ball.Instance?.Owner is SoccerPlayer player
                ? history.Players.FirstOrDefault(man => man.Player == player) is { } man
                    ? $"to {man.Name}, {man.StateNames}"
                    : ""
                : "while free";
            Report(
                history,
                ball.Last,
                ball.JumpLength,
                $"the ball jumps {FormatCentimetres(ball.LastStep.Length())} {owner}"
            );
        }
    }
}
