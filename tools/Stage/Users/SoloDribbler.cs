namespace Strikora.Stage;

/// <summary>
/// A user who never plays with the team: he runs round opponents, and always shoots at the far post in the same way.
/// </summary>
sealed class SoloDribbler : User
{
    const float SwerveDistanceToOpponent = 13;
    const float SwerveDegrees = 45;

    bool isShooting;

    public required float ShootingDistance { get; init; }

    public required float ShotButtonSeconds { get; init; }

    public float AimOffsetFromGoalCentre { get; init; } = 9;
    public float TrickDistanceToOpponent { get; init; }
    public string ShotButton { get; init; } = "Shoot";

    /// <summary>Whether the goalkeeper runs up the pitch with the ball, too.</summary>
    public bool DribblesWithKeeper { get; init; }

    protected override float SecondsBetweenDecisions => .2f;

    protected override void PlayWithBall()
    {
        if (ControlledPlayer.IsGoalkeeper && (ControlledPlayer.BallInHands || !DribblesWithKeeper))
        {
            RunTo(Goal);
            Tap("Pass");
            return;
        }
        if (!isShooting)
        {
            ReleaseButton("Shoot");
        }
        isShooting = Distance(ControlledPlayer.Position, Goal) < ShootingDistance;
        if (isShooting)
        {
            RunTo(
                Goal with
                {
                    Z = ControlledPlayer.Position.Z >= 0 ? -AimOffsetFromGoalCentre : AimOffsetFromGoalCentre,
                }
            );
            ReleaseButton("Special");
            HoldOnce(ShotButton, ShotButtonSeconds);
        }
        else
        {
            Dribble();
        }
    }

    void Dribble()
    {
        var here = ControlledPlayer.Position;
        var way = (Goal - here).Flat().Normalised();
        var toOpponent = (NearestFieldPlayer(OpposingTeam, here).Position - here).Flat();
        if (toOpponent.Length() < SwerveDistanceToOpponent && Vector3.Dot(toOpponent.Normalised(), way) > .5f)
        {
            way = Vector3.Transform(
                way,
                Maths.Yaw(Vector3.Cross(way, toOpponent).Y > 0 ? -SwerveDegrees : SwerveDegrees)
            );
        }
        Run(way);
        SprintOrTrick(isBarred: toOpponent.Length() < TrickDistanceToOpponent);
    }

    protected override void PlayWithoutBall()
    {
        isShooting = false;
        ReleaseButton("Special");
        float distance = Distance(ControlledPlayer.Position, Ball.Position);
        var nearest = NearestFieldPlayer(OwnTeam, Ball.Position);
        if (nearest != ControlledPlayer && Distance(nearest.Position, Ball.Position) + 8 < distance)
        {
            ReleaseButton("Shoot");
            Tap("Pass");
        }
        RunTo(Ball.Position);
        if (distance < 20)
        {
            Hold("Shoot", .3f);
        }
    }
}
