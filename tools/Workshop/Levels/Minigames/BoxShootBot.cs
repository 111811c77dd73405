using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Aims at the glowing box and waits until no dummy will be in the way.</summary>
sealed class BoxShootBot : Bot<BoxShootCareer>
{
    const float Power = .85f;
    const float SecondsToDummies = 1.8f;

    protected override IEnumerable Play()
    {
        yield return Until(() => !Level.station.WasKicked);
        var box = Level.SpecialTarget.Transform.Position;
        yield return AimAt(box, Power);
        yield return Until(() => Level.panaks.Dummies.All(IsClear), limit: 4);
        yield return Kick("Shoot", Power);
        yield return Until(() => Level.station.WasKicked, limit: 2);

        bool IsClear(Transform dummy) => MathF.Abs(Expected(dummy, SecondsToDummies).Z - box.Z * .56f) > 2.5f;
    }
}
