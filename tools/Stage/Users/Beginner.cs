namespace Strikora.Stage;

/// <summary>
/// A user who runs at the goal and shoots. Without the ball, the user runs to it and presses buttons at random.
/// </summary>
sealed class Beginner : User
{
    const float ShootingDistance = 42;

    /// <summary>Largest distance in units from the goal's centre at which the user aims.</summary>
    const float MaxAimOffset = 9;

    float? aimZ;

    protected override float SecondsBetweenDecisions => .35f;

    protected override void PlayWithBall()
    {
        if (ControlledPlayer.IsGoalkeeper)
        {
            Run(Goal - ControlledPlayer.Position);
            Tap("Pass");
            return;
        }
        aimZ ??= GameRandom.Range(-MaxAimOffset, MaxAimOffset);
        RunTo(Goal with { Z = aimZ.Value });
        if (Distance(ControlledPlayer.Position, Goal) < ShootingDistance)
        {
            Hold("Shoot", GameRandom.Range(.1f, .6f));
        }
        else if (
            OpponentDistanceToPath(ControlledPlayer.Position, ControlledPlayer.Position + StickDirection * 6) < 4
            && GameRandom.Value < .25f
        )
        {
            Tap("Pass");
        }
    }

    protected override void PlayWithoutBall()
    {
        aimZ = null;
        RunTo(Ball.Position);
        float distance = Distance(ControlledPlayer.Position, Ball.Position);
        if (distance < 5 && GameRandom.Value < .3f)
        {
            Tap("Special");
        }
        else if (distance < 15)
        {
            Hold("Shoot", .5f);
        }
        else if (distance > 40 && GameRandom.Value < .2f)
        {
            Tap("Pass");
        }
    }
}
