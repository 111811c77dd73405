using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

sealed class PassCareer2Bot : Bot<PassCareer2>
{
    /// <summary>By the distance at which a pass comes to rest, its power: what a player learns from a few tries.</summary>
    static readonly Engine.Animation.Curve power = new((33, .25f), (38, .5f), (45, .75f), (56, 1));

    protected override IEnumerable Play()
    {
        yield return Kick("Pass", power.At(Distance(Me.Position, Level.targets.Current.Position)));
        yield return Until(() => false);
    }
}
