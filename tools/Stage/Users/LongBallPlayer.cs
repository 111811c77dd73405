namespace Strikora.Stage;

/// <summary>
/// A user who takes set pieces with full power, and in open play passes every ball far to the foremost team-mate until
/// the goal is near.
/// </summary>
sealed class LongBallPlayer : FullPowerKicker
{
    const float MinGoalDistance = 55;
    const float MinGain = 12;

    /// <summary>Distance in units before the team-mate at which the ball comes down.</summary>
    const float LeadDistance = 8;

    protected override void PlayWithBall()
    {
        float toGoal = Distance(ControlledPlayer.Position, Goal);
        var foremost = NearestFieldPlayer(OwnTeam, Goal).Position;
        if (
            ControlledPlayer.IsGoalkeeper
            || IsHolding("Pass")
            || IsHolding("Shoot")
            || toGoal < MinGoalDistance
            || Distance(foremost, Goal) > toGoal - MinGain
        )
        {
            base.PlayWithBall();
            return;
        }
        RunTo(foremost + (Goal - foremost).Normalised() * LeadDistance);
        Hold("Pass", .6f);
    }
}
