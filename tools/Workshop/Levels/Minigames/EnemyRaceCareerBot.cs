using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class EnemyRaceCareerBot : CourseBot<EnemyRaceCareer>
{
    protected override IEnumerable<PratciseCheckpoint> MovingRedZones =>
        Level
            .obstacles.Where(segment => segment is ObstacleDummies or ObstacleRotator)
            .SelectMany(segment => segment.BadCheckpoints);

    protected override float? DummySlideDistance => ObstacleDummies.MaxDummyDistanceFromCentre;

    protected override IEnumerable<Transform> BarCentres =>
        Level.obstacles.OfType<ObstacleRotator>().Select(segment => segment.collidersParent);

    protected override IEnumerable Play() => RunThrough(Level.endCheckpoint);
}
