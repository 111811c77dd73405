using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class ObstacleFieldRunBot : CourseBot<ObstacleFieldRun>
{
    protected override IEnumerable<PratciseCheckpoint> MovingRedZones =>
        Level.panaks.Select(dummy => dummy.Object.GetInChildren<PratciseCheckpoint>()!);

    protected override float? DummySlideDistance => ObstacleFieldRun.MaxDummyDistanceFromCentre;

    protected override IEnumerable Play() => RunThrough(Level.finish);
}
