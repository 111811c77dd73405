using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class MovementCareer1Bot : Bot<MovementCareer1>
{
    protected override IEnumerable Play()
    {
        foreach (var zone in Level.checkpoints)
        {
            yield return RunTo(zone.Position, maxDistance: 4);
        }
    }
}
