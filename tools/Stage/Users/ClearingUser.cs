namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but near his own goal kicks the ball away as soon as he has it, in whatever direction the
/// stick points.
/// </summary>
sealed class ClearingUser : GoodUser
{
    const float MaxDistanceToOwnGoal = 45;
    const float ClearanceButtonSeconds = .3f;

    protected override void PlayWithBall()
    {
        if (ControlledPlayer.IsGoalkeeper || Distance(ControlledPlayer.Position, OwnGoalCentre) > MaxDistanceToOwnGoal)
        {
            base.PlayWithBall();
            return;
        }
        ReleaseButton("Special");
        HoldOnce("Shoot", ClearanceButtonSeconds);
    }
}
