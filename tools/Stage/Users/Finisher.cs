namespace Strikora.Stage;

/// <summary>A user who plays well, runs close to the goal, and shoots at the side that the goalkeeper covers less.</summary>
sealed class Finisher : GoodUser
{
    const float MaxShotDistanceWhenFree = 19;
    const float MaxShotDistanceUnderPressure = 30;
    const float PressingOpponentDistance = 5;

    protected override float AimOffsetFromGoalCentre
    {
        get
        {
            var here = ControlledPlayer.Position;
            var toKeeper = OpposingTeam.Players[0]!.Position - here;
            float covered = here.Z + toKeeper.Z / toKeeper.X * (Goal.X - here.X);
            return covered > 0 == here.Z > 0 ? base.AimOffsetFromGoalCentre : -base.AimOffsetFromGoalCentre;
        }
    }

    protected override bool WantsToShoot(Vector3 position, float distanceToGoal) =>
        distanceToGoal
        < (
            Distance(NearestFieldPlayer(OpposingTeam, position).Position, position) < PressingOpponentDistance
                ? MaxShotDistanceUnderPressure
                : MaxShotDistanceWhenFree
        );
}
