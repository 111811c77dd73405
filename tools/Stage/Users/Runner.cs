namespace Strikora.Stage;

/// <summary>A user who always runs straight to the goal at full speed and shoots hard.</summary>
sealed class Runner : User
{
    protected override float Reaction => .2f;

    protected override void WithBall()
    {
        RunTo(Goal);
        if (Me.IsGoalkeeper)
        {
            Tap("Pass");
        }
        else if (Distance(Me.Position, Goal) < 30)
        {
            Hold("Shoot", .45f);
        }
        else
        {
            Hold("Special", 1);
        }
    }

    protected override void WithoutBall()
    {
        LetGo("Special");
        RunTo(Ball.Position);
        if (Distance(Me.Position, Ball.Position) < 20)
        {
            Hold("Shoot", .5f);
        }
    }
}
