using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Takes the bonus zones on his way when they are shown.</summary>
sealed class ObstacleRunCareer2Bot : CourseBot<ObstacleRunCareer2>
{
    protected override IEnumerable<PratciseCheckpoint> Moving => Level.badCheckpoints.Take(2);

    protected override IEnumerable<Transform> Rotors => [Level.rotatingColliders];

    protected override bool MaySprint => false;

    protected override IEnumerable Play()
    {
        foreach (var bonus in Level.goodCheckpoints.Where(zone => zone.look.ShowsOutline))
        {
            yield return RunThrough(bonus);
        }
        yield return RunThrough(Level.finish);
    }
}
