namespace Strikora.Stage;

/// <summary>
/// A user who never plays with the team: he runs round opponents, and always shoots at the far post in the same way.
/// </summary>
sealed class Soloist : User
{
    const float SwervesWithin = 13;
    const float Swerve = 45;

    bool isShooting;

    public required float ShootsWithin { get; init; }

    /// <summary>Seconds for which the user holds the button.</summary>
    public required float Charge { get; init; }

    /// <summary>Distance in units from the goal's centre at which the user aims.</summary>
    public float Aside { get; init; } = 9;
    public float TricksWithin { get; init; }
    public string Button { get; init; } = "Shoot";

    /// <summary>Whether the goalkeeper runs up the pitch with the ball, too.</summary>
    public bool DribblesWithKeeper { get; init; }

    protected override float Reaction => .2f;

    protected override void WithBall()
    {
        if (Me.IsGoalkeeper && (Me.BallInHands || !DribblesWithKeeper))
        {
            RunTo(Goal);
            Tap("Pass");
            return;
        }
        if (!isShooting)
        {
            LetGo("Shoot");
        }
        isShooting = Distance(Me.Position, Goal) < ShootsWithin;
        if (isShooting)
        {
            RunTo(Goal with { Z = Me.Position.Z >= 0 ? -Aside : Aside });
            LetGo("Special");
            HoldOnce(Button, Charge);
        }
        else
        {
            Dribble();
        }
    }

    void Dribble()
    {
        var here = Me.Position;
        var way = (Goal - here).Flat().Unit();
        var toOpponent = (Nearest(Theirs, here).Position - here).Flat();
        if (toOpponent.Length() < SwervesWithin && Vector3.Dot(toOpponent.Unit(), way) > .5f)
        {
            way = Vector3.Transform(way, Maths.Yaw(Vector3.Cross(way, toOpponent).Y > 0 ? -Swerve : Swerve));
        }
        Run(way);
        SprintOrTrick(isBarred: toOpponent.Length() < TricksWithin);
    }

    protected override void WithoutBall()
    {
        isShooting = false;
        LetGo("Special");
        float distance = Distance(Me.Position, Ball.Position);
        var nearest = Nearest(Mine, Ball.Position);
        if (nearest != Me && Distance(nearest.Position, Ball.Position) + 8 < distance)
        {
            LetGo("Shoot");
            Tap("Pass");
        }
        RunTo(Ball.Position);
        if (distance < 20)
        {
            Hold("Shoot", .3f);
        }
    }
}
