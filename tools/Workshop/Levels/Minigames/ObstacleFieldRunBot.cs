using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class ObstacleFieldRunBot : CourseBot<ObstacleFieldRun>
{
    protected override IEnumerable<PratciseCheckpoint> Moving =>
        Level.panaks.Select(dummy => dummy.Object.GetInChildren<PratciseCheckpoint>()!);

    protected override float? DummySlideDistance => ObstacleFieldRun.MaxDummyOffset;

    protected override IEnumerable Play() => RunThrough(Level.finish);
}
