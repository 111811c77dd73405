using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

sealed class DeathOfWallBot : CourseBot<DeathOfWall>
{
    protected override IEnumerable<PratciseCheckpoint> MovingRedZones => [Level.wall, .. Level.movingCheckpoints];

    protected override IEnumerable Play() => RunThrough(Level.checkpoints[0]);
}
