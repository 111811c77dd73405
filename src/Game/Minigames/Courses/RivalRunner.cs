namespace Strikora.Minigames;

/// <summary>A computer-controlled runner who follows the waypoints of a lane's segments to the finish.</summary>
/// <param name="pace">Fraction (0 to 1) of the top speed at which the runner moves.</param>
public sealed class RivalRunner(SoccerPlayer figure, Obstacle[] lane, Transform finish, float pace)
{
    const float WaypointReach = 3;

    /// <summary>Degrees to either side, and distance in units, within which a dummy makes the runner stop.</summary>
    const float Fov = 80;
    const float RayRange = 8;

    readonly Transform[] route = [.. lane.SelectMany(segment => segment.Waypoints), finish];
    int waypoint;

    /// <summary>Zones of the dummies at which the runner waits until they are hit.</summary>
    public PratciseCheckpoint[] Dummies { get; init; } = [];

    public void Restart() => waypoint = 0;

    /// <summary>Moves the runner. Called in every frame of an attempt.</summary>
    public void EnemyWaypoints()
    {
        if (WayTo(route[waypoint].Position).Length() < WaypointReach)
        {
            waypoint = GetNextEnemyWaypoint();
        }
        if (IsBlocked())
        {
            figure.Controller.StopCharacterAfter(0, force: false);
            return;
        }
        figure.MoveAndChangeState(route[waypoint].Position, allowSprint: false);
        figure.Controller.SetMaxSpeed(pace);
    }

    /// <summary>Index of the next waypoint. At the end of the route, the finish remains the target.</summary>
    int GetNextEnemyWaypoint() => Math.Min(waypoint + 1, route.Length - 1);

    bool IsBlocked()
    {
        foreach (var zone in Dummies)
        {
            var way = WayTo(zone.Position);
            if (
                zone.IntData == CourseCode.Penalty
                && way.Length() < RayRange
                && Maths.Angle(way, figure.Transform.Forward) <= Fov
            )
            {
                return true;
            }
        }
        return false;
    }

    Vector3 WayTo(Vector3 place) => (place - figure.Position).Flat();
}
