using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Goes to the side of the goal that the dummies leave open, and shoots straight ahead.</summary>
sealed class PastDummiesBot : Bot<ShootingCareer4>
{
    protected override IEnumerable Play()
    {
        float z = Error(Skill.AimError / 2) - MathF.CopySign(8, Level.panaciTr.Position.Z);
        yield return RunTo(new(Me.Position.X, 0, z), near: 2.5f);
        Run(Vector3.UnitX);
        yield return Pause(.3f);
        yield return Kick("Shoot", .55f);
        Rest();
        yield return Until(() => false);
    }
}
