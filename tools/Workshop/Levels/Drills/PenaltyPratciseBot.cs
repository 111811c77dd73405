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
            : KickAt(Goal + new Vector3(0, 4, GameRandom.Value < .5f ? -8 : 8), power: .8f);
        yield return WaitUntil(() => false);
    }

    IEnumerable Save()
    {
        yield return WaitUntil(() => CurrentGame.ShootingArrow.arrow.Object.IsActive);
        yield return Pause(RunUpSeconds + RandomError(Skill.ReactionSeconds / 3));
        bool isAimedLeft = CurrentGame.ShootingAngle.X + RandomError(Skill.AimErrorDegrees) < 0;
        yield return Tap(isAimedLeft ? "Pass" : "Shoot");
    }
}
