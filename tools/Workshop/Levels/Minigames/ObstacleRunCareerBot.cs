using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class ObstacleRunCareerBot : CourseBot<ObstacleRunCareer>
{
    protected override IEnumerable<PratciseCheckpoint> MovingRedZones => Level.checkpoints.SkipLast(1);

    protected override IEnumerable Play() => RunThrough(Level.checkpoints[^1]);
}
