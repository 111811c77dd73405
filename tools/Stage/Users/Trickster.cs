namespace Strikora.Stage;

/// <summary>
/// A user who defends well, and with the ball runs straight at the goal, does one trick after the other and never kicks.
/// </summary>
sealed class Trickster : GoodUser
{
    protected override void PlayWithBall()
    {
        ReleaseButton("Shoot");
        RunTo(Goal);
        Tap(ControlledPlayer.IsGoalkeeper ? "Pass" : "Special");
    }
}
