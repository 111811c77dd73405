using System.Collections;

namespace Strikora.Workshop;

/// <summary>Shoots hard into a corner. In goal he reads the kicker's arrow, steps that way and dives if that is not enough.</summary>
sealed class PenaltyPratciseBot : Bot<PenaltyPratcise>
{
    const float WithinReach = 2.5f;

    protected override IEnumerable Play()
    {
        yield return Me.IsGoalkeeper
            ? Save()
            : KickAt(Goal + new Vector3(0, 4, Chance.Value < .5f ? -8 : 8), power: .8f);
        yield return Until(() => false);
    }

    IEnumerable Save()
    {
        yield return Until(() => Host.PenaltyArrow.arrow.Object.IsActive);
        yield return Pause(Skill.Reaction);
        float yaw = Host.ShootingAngle.X + Error(Skill.AimError);
        float z = -MathF.Tan(yaw * Maths.ToRadians) * (Me.Position.X - Ball.Position.X);
        while (!Ball.IsMoving)
        {
            Run(MathF.Abs(z - Me.Position.Z) > WithinReach ? Vector3.UnitZ * (z - Me.Position.Z) : default);
            yield return null;
        }
        if (MathF.Abs(z - Me.Position.Z) > WithinReach)
        {
            yield return Tap(z > Me.Position.Z ? "Pass" : "Shoot");
        }
        Rest();
    }
}
