using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Turns the aiming line to the target, or to where a moving target will be, and shoots.</summary>
sealed class AimedShotBot : Bot<AimedShot>
{
    const float UntilGoal = 1.9f;

    protected override IEnumerable Play()
    {
        if (Level is ShootingCareer3 level)
        {
            var target = level.targetCheckpoint.Transform;
            yield return Until(() => HasWatched(target));
            yield return Face(Expected(target, UntilGoal));
            yield return Pause(Skill.Reaction);
            yield return Face(Expected(target, UntilGoal - .5f));
        }
        else
        {
            yield return Face(Level is ShootingCareer2 parts ? parts.Target.Position : Goal);
        }
        yield return Pause(Skill.Reaction);
        yield return Kick("Shoot", .62f);
        yield return Until(() => false);
    }
}
