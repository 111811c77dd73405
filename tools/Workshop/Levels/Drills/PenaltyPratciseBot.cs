using System.Collections;

namespace Strikora.Workshop;

/// <summary>Shoots hard into a corner; in goal he guesses a side, as a penalty is too fast to be seen.</summary>
sealed class PenaltyPratciseBot : Bot<PenaltyPratcise>
{
    protected override IEnumerable Play()
    {
        float side = Chance.Value < .5f ? -1 : 1;
        if (!Me.IsGoalkeeper)
        {
            yield return KickAt(Goal + new Vector3(0, 4, side * 8), power: .8f);
        }
        else
        {
            yield return Until(() => Ball.IsMoving);
            yield return Tap(side < 0 ? "Pass" : "Shoot");
        }
        yield return Until(() => false);
    }
}
