using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>
/// Kicks over the box with the least power that reaches the goal. In levels that count points, aims at the second goal.
/// </summary>
sealed class MiniGoalsCareerBot : Bot<MiniGoalsCareer>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => !Level.station.WasKicked);
        yield return WaitForChoice();
        var goal = Level.brankaTr.Where(goal => goal.Object.IsActive).Take(2).Last();
        float distance = Distance(Ball.Position, goal.Position);
        float power = Enumerable.Range(0, 11).Select(tenth => tenth / 10f).FirstOrDefault(Reaches, 1);
        yield return KickAt(goal.Position.WithY(1), power);

        bool Reaches(float power) => SetPieceFlight.PredictFlight(distance, 17, power).Height > 1;
    }
}
