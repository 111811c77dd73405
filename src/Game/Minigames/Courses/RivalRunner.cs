namespace Strikora.Minigames;

/// <summary>A computer runner who follows the waypoints of his lane's segments to his finish.</summary>
/// <param name="pace">His share of the top speed.</param>
public sealed class RivalRunner(SoccerPlayer figure, Obstacle[] lane, Transform finish, float pace)
{
    const float WaypointReach = 3;

    /// <summary>He halts for a dummy so many degrees to either side and so far ahead.</summary>
    const float Fov = 80;
    const float RayRange = 8;

    readonly Transform[] route = [.. lane.SelectMany(segment => segment.Waypoints), finish];
    int waypoint;

    /// <summary>The zones of the dummies that he waits for until they are hit.</summary>
    public PratciseCheckpoint[] Dummies { get; init; } = [];

    public void Restart() => waypoint = 0;

    /// <summary>Every frame of an attempt.</summary>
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

    /// <summary>The finish stays his target once he has reached the end of the route.</summary>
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
