using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class KicksCareer3Bot : Bot<KicksCareer3>
{
    // Distance in units that the weakest and the hardest kick reach with the arrow at its initial elevation.
    const float MinKickDistance = 52;
    const float MaxKickDistance = 103;

    protected override IEnumerable Play()
    {
        var way = (Level.targets.CurrentZone.Position - Ball.Position).Flat();
        yield return Aim(Maths.YawOf(way) - 90, GameBase.DefaultElevation);
        yield return Kick("Shoot", Maths.InverseLerp(MinKickDistance, MaxKickDistance, way.Length()));
        yield return WaitUntil(() => false);
    }
}
