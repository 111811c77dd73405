namespace Strikora.Stage;

/// <summary>A user who always runs straight to the goal at full speed and shoots hard.</summary>
sealed class StraightRunner : User
{
    protected override float SecondsBetweenDecisions => .2f;

    protected override void PlayWithBall()
    {
        RunTo(Goal);
        if (ControlledPlayer.IsGoalkeeper)
        {
            Tap("Pass");
        }
        else if (Distance(ControlledPlayer.Position, Goal) < 30)
        {
            Hold("Shoot", .45f);
        }
        else
        {
            Hold("Special", 1);
        }
    }

    protected override void PlayWithoutBall()
    {
        ReleaseButton("Special");
        RunTo(Ball.Position);
        if (Distance(ControlledPlayer.Position, Ball.Position) < 20)
        {
            Hold("Shoot", .5f);
        }
    }
}
