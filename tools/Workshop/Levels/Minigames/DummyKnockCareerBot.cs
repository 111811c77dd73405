using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs over the nearest dummy, and needs a moment to find the next.</summary>
sealed class DummyKnockCareerBot : Bot<DummyKnockCareer>
{
    protected override IEnumerable Play()
    {
        var zones = Level.Object.AllInChildren<PratciseCheckpoint>().ToLookup(zone => zone.IntData);
        var next = zones[DummyKnockCareer.Standing].MinBy(zone => Distance(zone.Position, Me.Position))!;
        var pits = zones[DummyKnockCareer.Bad].Select(zone => new Hazard(zone.Position, default, new(4.5f)));
        while (next.IntData == DummyKnockCareer.Standing)
        {
            yield return Swerve(next.Position, pits, Sheet.RunningPace, halfWidth: 22);
        }
        Rest();
        yield return Choose();
    }
}
