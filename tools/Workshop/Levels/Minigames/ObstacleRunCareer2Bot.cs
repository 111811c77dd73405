using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs through the visible bonus zones on the way to the finish.</summary>
sealed class ObstacleRunCareer2Bot : CourseBot<ObstacleRunCareer2>
{
    protected override IEnumerable<PratciseCheckpoint> MovingRedZones => Level.badCheckpoints.Take(2);

    protected override IEnumerable<Transform> BarCentres => [Level.rotatingColliders];

    protected override bool AllowsSprint => false;

    protected override IEnumerable Play()
    {
        foreach (var bonus in Level.goodCheckpoints.Where(zone => zone.look.ShowsOutline))
        {
            yield return RunThrough(bonus);
        }
        yield return RunThrough(Level.finish);
    }
}
