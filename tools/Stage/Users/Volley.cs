namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but lays the ball off for a team-mate's first-time shot where others would shoot.
/// </summary>
sealed class Volley : FirstTimer
{
    const float LaysOffWithin = 38;

    protected override void WithBall()
    {
        var here = Me.Position;
        if (
            !Me.IsGoalkeeper
            && !Holds("Pass")
            && Distance(here, Goal) < LaysOffWithin
            && FreeBeforeGoal(here) is { } mate
        )
        {
            Serve(mate);
            return;
        }
        base.WithBall();
    }
}
