namespace Strikora.Stage;

/// <summary>A kicker in open play too: until he is near the goal, every ball goes long to his foremost man.</summary>
sealed class LongBall : Kicker
{
    const float NearGoal = 55;
    const float LeastGain = 12;

    /// <summary>How far before him the ball comes down.</summary>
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
