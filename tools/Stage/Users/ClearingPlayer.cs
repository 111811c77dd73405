namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but near his own goal kicks the ball away as soon as he has it, in whatever direction the
/// stick points.
/// </summary>
sealed class ClearingPlayer : GoodPlayer
{
    const float DangerDistance = 45;
    const float ClearanceSeconds = .3f;

    protected override void PlayWithBall()
    {
        if (ControlledPlayer.IsGoalkeeper || Distance(ControlledPlayer.Position, OwnGoalCentre) > DangerDistance)
        {
            base.PlayWithBall();
            return;
        }
        ReleaseButton("Special");
        HoldOnce("Shoot", ClearanceSeconds);
    }
}
