namespace Strikora.Control;

/// <summary>Where a part of a cell's weight comes from.</summary>
public enum RegionWeightType
{
    All,
    CurrentRegion,
    ActualRotation,
    RotationToTargetRegion,
    RotationToTeamWithBall,
    GoalRegion,
    NeighbouringRegion,
    MovementBoundaryRegion,
    BallBoundaryRegion,
    TeamCurrentRegion,
    TeamInFovCurrentRegion,
    TeamInFovNeighbouringRegion,
    TeamNeighbouringRegion,
    TeamFovRegion,
    EnemyCurrentRegion,
    EnemyNeighbouringRegion,
    EnemyFovRegion,
    EnemyWithoutBallDirectionRegion,
    EnemyOnTrajectory,
    MovingBallTrajectory,
    MovingBallRegion,
    StationaryBallRegion,
    EnemyGoalkeeperRegion,
    TargetNeighbouringRegion,
    EnemyToGoalieTrajectory,
    EnemyToBallTrajectory,
}
