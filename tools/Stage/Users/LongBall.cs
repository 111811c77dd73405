namespace Strikora.Stage;

/// <summary>
/// A user who takes set pieces with full power, and in open play passes every ball far to the foremost team-mate until
/// the goal is near.
/// </summary>
sealed class LongBall : Kicker
{
    const float NearGoal = 55;
    const float LeastGain = 12;

    /// <summary>Distance in units before the team-mate at which the ball comes down.</summary>
    const float Ahead = 8;

    protected override void WithBall()
    {
        float toGoal = Distance(Me.Position, Goal);
        var foremost = Nearest(Mine, Goal).Position;
        if (
            Me.IsGoalkeeper
            || Holds("Pass")
            || Holds("Shoot")
            || toGoal < NearGoal
            || Distance(foremost, Goal) > toGoal - LeastGain
        )
        {
            base.WithBall();
            return;
        }
        RunTo(foremost + (Goal - foremost).Unit() * Ahead);
        Hold("Pass", .6f);
    }
}
