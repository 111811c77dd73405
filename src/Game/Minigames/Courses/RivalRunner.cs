namespace Strikora.Minigames;

/// <summary>A computer-controlled runner who follows the waypoints of a lane's segments to the finish.</summary>
/// <param name="speedFraction">Fraction (0 to 1) of the top speed at which the runner moves.</param>
public sealed class RivalRunner(SoccerPlayer figure, Obstacle[] lane, Transform finish, float speedFraction)
{
    const float WaypointReachedDistance = 3;

    /// <summary>Degrees to either side, and distance in units, within which a dummy makes the runner stop.</summary>
    const float MaxSightDegrees = 80;
    const float MaxSightDistance = 8;

    readonly Transform[] route = [.. lane.SelectMany(segment => segment.Waypoints), finish];
    int waypointIndex;

    /// <summary>Zones of the dummies at which the runner stops. Dummies that have been hit don't stop him.</summary>
    public PratciseCheckpoint[] DummyZones { get; init; } = [];

    public void Restart() => waypointIndex = 0;

    /// <summary>Moves the runner for one frame.</summary>
    public void EnemyWaypoints()
    {
        if (OffsetTo(route[waypointIndex].Position).Length() < WaypointReachedDistance)
        {
            waypointIndex = GetNextEnemyWaypoint();
        }
        if (IsBlocked())
        {
            figure.Controller.StopCharacterAfter(0, force: false);
            return;
        }
        figure.MoveAndChangeState(route[waypointIndex].Position, allowSprint: false);
        figure.Controller.SetMaxSpeed(speedFraction);
    }

    /// <summary>Index of the next waypoint. At the end of the route, the finish remains the target.</summary>
    int GetNextEnemyWaypoint() => Math.Min(waypointIndex + 1, route.Length - 1);

    bool IsBlocked()
    {
        foreach (var zone in DummyZones)
        {
            var offset = OffsetTo(zone.Position);
            if (
                zone.IntData == CourseZoneCode.Penalty
                && offset.Length() < MaxSightDistance
                && Maths.Angle(offset, figure.Transform.Forward) <= MaxSightDegrees
            )
            {
                return true;
            }
        }
        return false;
    }

    Vector3 OffsetTo(Vector3 target) => (target - figure.Position).Flat();
}
