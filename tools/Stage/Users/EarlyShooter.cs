namespace Strikora.Stage;

/// <summary>A user who plays well, but shoots as soon as the goal is in reach, even if opponents are in the way.</summary>
sealed class EarlyShooter : GoodUser
{
    const float ShootingDistance = 47;

    protected override float ShootButtonSeconds => .38f;

    protected override bool WantsToShoot(Vector3 position, float distanceToGoal) => distanceToGoal < ShootingDistance;
}
