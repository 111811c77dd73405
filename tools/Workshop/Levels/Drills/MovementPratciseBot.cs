using System.Collections;

namespace Strikora.Workshop;

sealed class MovementPratciseBot : Bot<MovementPratcise>
{
    protected override IEnumerable Play()
    {
        foreach (var zone in Level.checkpoints)
        {
            yield return RunTo(zone.Position, maxDistance: 4);
        }
    }
}
