namespace Strikora.Stage;

/// <summary>Where others shoot he lays the ball off for a first-time shot.</summary>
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
