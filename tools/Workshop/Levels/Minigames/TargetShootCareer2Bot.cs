using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Aims at where the moving target will be when the ball arrives, and kicks at the right moment.</summary>
sealed class TargetShootCareer2Bot : Bot<TargetShootCareer2>
{
    const float AimingSeconds = 1.8f;

    /// <summary>
    /// Seconds from pressing the button until the ball arrives: filling the power meter, run-up and flight.
    /// </summary>
    const float KickSeconds = .67f + Flight.RunUpSeconds + .5f;

    protected override IEnumerable Play()
    {
        var target = Level.targetCheckpoint.Transform;
        Seen(target);
        yield return Pause(Skill.Reaction + .3f);
        var place = Expected(target, AimingSeconds + KickSeconds);
        place.Y = Fold(place.Y, TargetShootCareer2.LimitBottomY, TargetShootCareer2.LimitTopY);
        place.Z = Fold(place.Z, -TargetShootCareer2.LimitZ, TargetShootCareer2.LimitZ);
        double moment = Time.Now + AimingSeconds + Misjudged(KickSeconds);
        yield return AimAt(place, power: 1);
        yield return Until(() => Time.Now >= moment);
        yield return Kick("Shoot", 1);
        yield return Until(() => false);
    }

    static float Fold(float straightOn, float least, float most) =>
        least + Maths.PingPong(straightOn - least, most - least);
}
