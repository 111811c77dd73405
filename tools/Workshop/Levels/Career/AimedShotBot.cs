using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Turns the aiming line to the target, or to where a moving target will be, and shoots.</summary>
sealed class AimedShotBot : Bot<AimedShot>
{
    const float SecondsUntilBallReachesGoal = 1.9f;

    protected override IEnumerable Play()
    {
        if (Level is ShootingCareer3 level)
        {
            var target = level.targetCheckpoint.Transform;
            yield return WaitUntil(() => HasWatched(target));
            yield return TurnTowards(ExpectedPosition(target, SecondsUntilBallReachesGoal));
            yield return Pause(Skill.ReactionSeconds);
            yield return TurnTowards(ExpectedPosition(target, SecondsUntilBallReachesGoal - .5f));
        }
        else
        {
            yield return TurnTowards(Level is ShootingCareer2 parts ? parts.Target.Position : Goal);
        }
        yield return Pause(Skill.ReactionSeconds);
        yield return Kick("Shoot", .62f);
        yield return WaitUntil(() => false);
    }
}
