namespace Strikora.Stage;

/// <summary>
/// A user who plays well, but near the goal always runs to the same position beside it, and shoots softly at the near
/// post from there.
/// </summary>
sealed class Marksman : GoodUser
{
    const float RunStartDistanceToGoal = 55;
    const float ShotDistanceToGoalLine = 23;
    const float RunTargetZ = 18;

    /// <summary>Distance in units from the shooting position within which the user shoots.</summary>
    const float PositionTolerance = 5;

    const float PressingOpponentDistance = 4;

    protected override float AimOffsetFromGoalCentre => -7.7f;
    protected override float ShootButtonSeconds => .25f;

    protected override void PlayWithBall()
    {
        var here = ControlledPlayer.Position;
        float toGoal = Distance(here, Goal);
        if (
            ControlledPlayer.IsGoalkeeper
            || IsHolding("Pass")
            || IsHolding("Shoot")
            || toGoal > RunStartDistanceToGoal
            || WantsToShoot(here, toGoal)
        )
        {
            base.PlayWithBall();
            return;
        }
        SprintTo(new(Goal.X - MathF.CopySign(ShotDistanceToGoalLine, Goal.X), 0, MathF.CopySign(RunTargetZ, here.Z)));
    }

    protected override bool WantsToShoot(Vector3 position, float distanceToGoal)
    {
        float toLine = MathF.Abs(Goal.X - position.X);
        return toLine < ShotDistanceToGoalLine + PositionTolerance
            && (
                toLine < ShotDistanceToGoalLine - PositionTolerance
                || MathF.Abs(MathF.Abs(position.Z) - RunTargetZ) < PositionTolerance
                || Distance(NearestFieldPlayer(OpposingTeam, position).Position, position) < PressingOpponentDistance
            );
    }
}
