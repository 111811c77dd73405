using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>
/// Predicts the next moments for eight directions, and runs in the one that leads farthest without touching a red zone.
/// </summary>
sealed class GuardedLaneBot : Bot<GuardedLane>
{
    const float RunningSpeed = 9;
    const float LookAheadSeconds = 1.6f;
    const float MinGuardDistance = 6.5f;

    protected override IEnumerable Play()
    {
        var ways = Enumerable
            .Range(0, 8)
            .Select(i => Vector3.Transform(Vector3.UnitX, Maths.Yaw(i * 45)))
            .Append(Vector3.Zero);
        Run(ways.MaxBy(way => way.X - MathF.Abs(Me.Position.Z + way.Z * RunningSpeed) / 200 - EstimateDanger(way)));
        yield return Pause(Skill.ReactionSeconds / 2);
    }

    float EstimateDanger(Vector3 direction)
    {
        float halfWidth = Level.finishCheckpoint.box.Size.Z / 2;
        var guards = Level is MovementCareer2 stream ? stream.Invaders : Level.Opponents;
        for (float seconds = .2f; seconds < LookAheadSeconds; seconds += .2f)
        {
            var place = Me.Position + direction * RunningSpeed * seconds;
            if (MathF.Abs(place.Z) > halfWidth - 2 || guards.Any(guard => WillMeet(guard, place, seconds)))
            {
                return 10 / seconds;
            }
        }
        return 0;
    }

    bool WillMeet(SoccerPlayer guard, Vector3 place, float seconds)
    {
        var expected = ExpectedPosition(guard.Transform, seconds);
        expected.Z = ReflectAtEnds(expected.Z, MovementCareer3.PatrolHalfWidth);
        return MathF.Abs(expected.X - place.X) < MinGuardDistance && MathF.Abs(expected.Z - place.Z) < MinGuardDistance;
    }
}
