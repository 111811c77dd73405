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
    const float KickSeconds = .67f + SetPieceFlight.RunUpSeconds + .5f;

    protected override IEnumerable Play()
    {
        var target = Level.targetCheckpoint.Transform;
        SeenPosition(target);
        yield return Pause(Skill.ReactionSeconds + .3f);
        var place = ExpectedPosition(target, AimingSeconds + KickSeconds);
        place.Y = ReflectBetween(place.Y, TargetShootCareer2.MinTargetY, TargetShootCareer2.MaxTargetY);
        place.Z = ReflectBetween(place.Z, -TargetShootCareer2.MaxTargetZ, TargetShootCareer2.MaxTargetZ);
        double moment = Time.Now + AimingSeconds + TimingErrorAt(KickSeconds);
        yield return AimAt(place, power: 1);
        yield return WaitUntil(() => Time.Now >= moment);
        yield return Kick("Shoot", 1);
        yield return WaitUntil(() => false);
    }

    static float ReflectBetween(float unreflected, float min, float max) =>
        min + Maths.PingPong(unreflected - min, max - min);
}
