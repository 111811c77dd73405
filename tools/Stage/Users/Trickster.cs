namespace Strikora.Stage;

/// <summary>
/// A user who defends well. With the ball he runs straight at the goal, does one trick after the other, and never kicks
/// the ball.
/// </summary>
sealed class Trickster : GoodPlayer
{
    protected override void PlayWithBall()
    {
        ReleaseButton("Shoot");
        RunTo(Goal);
        Tap(ControlledPlayer.IsGoalkeeper ? "Pass" : "Special");
    }
}
