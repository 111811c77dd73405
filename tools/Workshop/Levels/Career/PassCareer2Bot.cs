using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class PassCareer2Bot : Bot<PassCareer2>
{
    /// <summary>
    /// Power of a pass (0 to 1) by the distance in units at which the ball comes to rest. A player learns these values from
    /// a few tries.
    /// </summary>
    static readonly Engine.Animation.Curve passPowerByDistance = new((33, .25f), (38, .5f), (45, .75f), (56, 1));

    protected override IEnumerable Play()
    {
        yield return Kick(
            "Pass",
            passPowerByDistance.ValueAt(Distance(Me.Position, Level.targets.CurrentZone.Position))
        );
        yield return WaitUntil(() => false);
    }
}
