namespace Strikora.Stage;

/// <summary>Knows one trick: he slides into whoever has the ball. With it he plays like a beginner.</summary>
sealed class Slider : User
{
    protected override float Reaction => .2f;

    protected override void WithBall()
    {
        RunTo(Goal);
        if (Me.IsGoalkeeper)
        {
            Tap("Pass");
        }
        else if (Distance(Me.Position, Goal) < 35)
        {
            Hold("Shoot", .4f);
        }
    }

    protected override void WithoutBall()
    {
        RunTo(Ball.Position);
        float distance = Distance(Me.Position, Ball.Position);
        if (Ball.Owner is not null && distance < 9)
        {
            Tap("Special");
        }
        else if (Nearest(Mine, Ball.Position) != Me && distance > 15)
        {
            Tap("Pass");
        }
    }
}
