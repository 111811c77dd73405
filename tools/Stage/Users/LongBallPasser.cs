namespace Strikora.Stage;

/// <summary>
/// A user who takes set pieces with full power, and in open play passes every ball far to the foremost team-mate until
/// the goal is near.
/// </summary>
sealed class LongBallPasser : FullPowerKicker
{
    const float MinDistanceToGoal = 55;
    const float MinDistanceGainedByPass = 12;

    /// <summary>Distance in units in front of the team-mate at which the pass is aimed.</summary>
    const float AimDistanceBeyondMate = 8;

    protected override void PlayWithBall()
    {
        float toGoal = Distance(ControlledPlayer.Position, Goal);
        var foremost = NearestFieldPlayer(OwnTeam, Goal).Position;
        if (
            ControlledPlayer.IsGoalkeeper
            || IsHolding("Pass")
            || IsHolding("Shoot")
            || toGoal < MinDistanceToGoal
            || Distance(foremost, Goal) > toGoal - MinDistanceGainedByPass
        )
        {
            base.PlayWithBall();
            return;
        }
        RunTo(foremost + (Goal - foremost).Normalised() * AimDistanceBeyondMate);
        Hold("Pass", .6f);
    }
}
