using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs over the nearest dummy, and needs a moment to find the next.</summary>
sealed class DummyKnockCareerBot : Bot<DummyKnockCareer>
{
    protected override IEnumerable Play()
    {
        var zones = Level.Object.GetAllInChildren<PratciseCheckpoint>().ToLookup(zone => zone.IntData);
        var next = zones[DummyKnockCareer.StandingDummyCode].MinBy(zone => Distance(zone.Position, Me.Position))!;
        var pits = zones[DummyKnockCareer.ForbiddenZoneCode]
            .Select(zone => new Hazard(zone.Position, default, new(4.5f)));
        while (next.IntData == DummyKnockCareer.StandingDummyCode)
        {
            yield return AvoidHazards(next.Position, pits, PitchDimensions.RunningSpeed, halfWidth: 22);
        }
        ReleaseStick();
        yield return WaitForChoice();
    }
}
