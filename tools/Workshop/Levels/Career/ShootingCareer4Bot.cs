using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Lines up with the part of the goal that the dummies leave open, and shoots straight ahead.</summary>
sealed class ShootingCareer4Bot : Bot<ShootingCareer4>
{
    protected override IEnumerable Play()
    {
        var dummies = Level.panaci.Where(dummy => dummy.IsActive).Select(dummy => dummy.Transform.Position.Z);
        float z =
            Enumerable.Range(-9, 19).MaxBy(lane => dummies.Min(dummy => MathF.Abs(dummy - lane)))
            + RandomError(Skill.AimErrorDegrees / 4);
        yield return RunTo(new(Me.Position.X, 0, z), maxDistance: 2.5f);
        Run(Vector3.UnitX);
        yield return Pause(.3f);
        yield return Kick("Shoot", .55f);
        ReleaseStick();
        yield return WaitUntil(() => false);
    }
}
