using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs the segments of the course in turn. Takes optional rewards only in levels that count points.</summary>
sealed class CrossRaceCareerBot : CourseBot<CrossRaceCareer>
{
    protected override IEnumerable<PratciseCheckpoint> MovingRedZones =>
        Level
            .obstacles.Where(segment => segment is ObstacleDummies or ObstacleRotator)
            .SelectMany(segment => segment.BadCheckpoints);

    protected override float? DummySlideDistance => ObstacleDummies.MaxDummyDistanceFromCentre;

    protected override IEnumerable<Transform> BarCentres =>
        Level.obstacles.OfType<ObstacleRotator>().Select(segment => segment.collidersParent);

    protected override IEnumerable Play()
    {
        bool isForPoints = CurrentGame.ChallengeDef()!.Type == LevelChallengeType.Score;
        foreach (var segment in Level.obstacles)
        {
            if (segment is ObstacleMinigoal minigoal)
            {
                yield return Shoot(minigoal);
            }
            else if (segment is CoinObstacle)
            {
                yield return CollectCoins(segment);
            }
            else if (isForPoints || segment.ObstacleType == ObstacleType.Cones)
            {
                foreach (var zone in segment.GoodCheckpoints)
                {
                    yield return RunThrough(zone);
                }
            }
        }
        yield return RunThrough(Level.endCheckpoint);
    }

    IEnumerable CollectCoins(Obstacle segment)
    {
        if (segment is ObstacleCoins)
        {
            yield return RunThrough(segment.GoodCheckpoints.MinBy(coin => coin.Position.X)!);
        }
        else
        {
            // A coin trail may start anywhere in its segment, so the bot first runs to the beginning of the segment.
            yield return RunPast(segment.Transform.Position - Vector3.UnitX * CourseSegments.HalfLength);
        }
        Release("Special");
        var left = segment.GoodCheckpoints.Where(coin => coin.Object.IsActive);
        while (left.MinBy(coin => Distance(coin.Position, Me.Position)) is { } coin)
        {
            yield return Steer(coin.Position - Me.Position);
        }
    }

    IEnumerable Shoot(ObstacleMinigoal segment)
    {
        var goal = segment.GoodCheckpoints[0].Position;
        yield return RunPast(segment.BallPosition.Position - Vector3.UnitX * 4);
        Release("Special");
        while (!Me.HasBall && Ball.ObtainCollider.Enabled)
        {
            yield return Steer(Ball.Position - Me.Position);
        }
        RunRoughlyTowards(goal - Me.Position);
        yield return Pause(.3f);
        yield return Kick("Shoot", power: .1f);
        yield return WaitUntil(() => !Me.HasBall, maxSeconds: 1);
        ReleaseStick();
        yield return WaitUntil(() => segment.BadCheckpoints[0].IntData == CourseZoneCode.Used, maxSeconds: 8);
        yield return WaitForReaction();
    }

    /// <summary>Runs past a position, by means of a temporary zone that is invisible and reports nothing.</summary>
    IEnumerable RunPast(Vector3 position)
    {
        var zone = new SceneObject("Waypoint")
            .AddZone(CourseZoneCode.Used, position.X, position.Z, 3, 5)
            .MakeInvisible();
        zone.Mark();
        yield return RunThrough(zone);
        zone.Transform.Parent!.Object.Destroy();
    }
}
