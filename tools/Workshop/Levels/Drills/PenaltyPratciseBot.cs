using System.Collections;

namespace Strikora.Workshop;

/// <summary>
/// As the kicker, shoots hard into a corner. As the goalkeeper, watches the kicker's arrow and dives just before the
/// kick.
/// </summary>
sealed class PenaltyPratciseBot : Bot<PenaltyPratcise>
{
    /// <summary>Seconds from the appearance of the kicker's arrow to the kick.</summary>
    const float RunUpSeconds = .85f;

    protected override IEnumerable Play()
    {
        yield return Me.IsGoalkeeper
            ? Save()
            : KickAt(Goal + new Vector3(0, 4, Chance.Value < .5f ? -8 : 8), power: .8f);
        yield return Until(() => false);
    }

    IEnumerable Save()
    {
        yield return Until(() => Host.ShootingArrow.arrow.Object.IsActive);
        yield return Pause(RunUpSeconds + Error(Skill.Reaction / 3));
        bool isAimedLeft = Host.ShootingAngle.X + Error(Skill.AimError) < 0;
        yield return Tap(isAimedLeft ? "Pass" : "Shoot");
    }
}
