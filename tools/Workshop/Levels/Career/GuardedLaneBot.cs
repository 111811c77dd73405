using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>
/// Predicts the next moments for eight directions, and runs in the one that leads farthest without touching a red zone.
/// </summary>
sealed class GuardedLaneBot : Bot<GuardedLane>
{
    const float Pace = 9;
    const float LooksAhead = 1.6f;
    const float Clearance = 6.5f;

    protected override IEnumerable Play()
    {
        var ways = Enumerable
            .Range(0, 8)
            .Select(i => Vector3.Transform(Vector3.UnitX, Maths.Yaw(i * 45)))
            .Append(Vector3.Zero);
        Run(ways.MaxBy(way => way.X - MathF.Abs(Me.Position.Z + way.Z * Pace) / 200 - Danger(way)));
        yield return Pause(Skill.Reaction / 2);
    }

    float Danger(Vector3 way)
    {
        float halfWidth = Level.finishCheckpoint.box.Size.Z / 2;
        var guards = Level is MovementCareer2 stream ? stream.Invaders : Level.Opponents;
        for (float seconds = .2f; seconds < LooksAhead; seconds += .2f)
        {
            var place = Me.Position + way * Pace * seconds;
            if (MathF.Abs(place.Z) > halfWidth - 2 || guards.Any(guard => Meets(guard, place, seconds)))
            {
                return 10 / seconds;
            }
        }
        return 0;
    }

    bool Meets(SoccerPlayer guard, Vector3 place, float seconds)
    {
        var expected = Expected(guard.Transform, seconds);
        expected.Z = Swing(expected.Z, MovementCareer3.PatrolReach);
        return MathF.Abs(expected.X - place.X) < Clearance && MathF.Abs(expected.Z - place.Z) < Clearance;
    }
}
