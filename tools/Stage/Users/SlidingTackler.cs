namespace Strikora.Stage;

/// <summary>
/// A user who plays well with the ball, and without it slides at the opponent who has the ball, again and again.
/// </summary>
sealed class SlidingTackler : GoodUser
{
    const float SlideDistanceToBall = 12;

    protected override void PlayWithoutBall()
    {
        if (Ball.Owner is null || Distance(ControlledPlayer.Position, Ball.Position) > SlideDistanceToBall)
        {
            base.PlayWithoutBall();
            return;
        }
        ReleaseButton("Shoot");
        RunTo(Ball.Position);
        Tap("Special");
    }
}
