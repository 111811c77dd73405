namespace Strikora.Stage;

/// <summary>
/// A user who runs at the goal and shoots. Without the ball, he runs after it and presses buttons at random.
/// </summary>
sealed class Beginner : User
{
    const float ShootsWithin = 42;

    /// <summary>Largest distance in units from the goal's centre at which the user aims.</summary>
    const float Aims = 9;

    float? aim;

    protected override float Reaction => .35f;

    protected override void WithBall()
    {
        if (Me.IsGoalkeeper)
        {
            Run(Goal - Me.Position);
            Tap("Pass");
            return;
        }
        aim ??= Chance.Range(-Aims, Aims);
        RunTo(Goal with { Z = aim.Value });
        if (Distance(Me.Position, Goal) < ShootsWithin)
        {
            Hold("Shoot", Chance.Range(.1f, .6f));
        }
        else if (Room(Me.Position, Me.Position + Way * 6) < 4 && Chance.Value < .25f)
        {
            Tap("Pass");
        }
    }

    protected override void WithoutBall()
    {
        aim = null;
        RunTo(Ball.Position);
        float distance = Distance(Me.Position, Ball.Position);
        if (distance < 5 && Chance.Value < .3f)
        {
            Tap("Special");
        }
        else if (distance < 15)
        {
            Hold("Shoot", .5f);
        }
        else if (distance > 40 && Chance.Value < .2f)
        {
            Tap("Pass");
        }
    }
}
