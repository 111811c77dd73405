using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Turns to the next team-mate, and passes when the bot expects the path of the ball to stay free.</summary>
sealed class SaveTheBallBot : Bot<SaveTheBall>
{
    const float PassSpeed = 22;
    const float KickDelaySeconds = .4f;
    const float MinObstacleDistance = 3;

    protected override IEnumerable Play()
    {
        Array.ForEach(Level.train, car => SeenPosition(car.Transform));
        yield return WaitUntil(() => Me.HasBall);
        var passer = Me;
        var mate = Level.Players.SkipWhile(figure => figure != passer).Skip(1).FirstOrDefault() ?? passer;
        Run(mate.Position - passer.Position);
        yield return Pause(Skill.ReactionSeconds);
        yield return WaitUntil(
            () => Maths.Angle(passer.Transform.Forward, (mate.Position - passer.Position).Flat()) < 30,
            3
        );
        float misjudged = TimingErrorAt(secondsAhead: 1);
        yield return WaitUntil(() => IsPathFree(passer.Position, mate.Position, misjudged));
        yield return Kick("Pass", .25f);
        ReleaseStick();
        yield return WaitUntil(() => Me != passer, maxSeconds: 3);
    }

    bool IsPathFree(Vector3 start, Vector3 target, float misjudgedSeconds)
    {
        var rotor = Level.rotatingColliders;
        for (float along = 0; along < Distance(start, target); along++)
        {
            var place = Maths.MoveTowards(start, target, along);
            float seconds = KickDelaySeconds + along / PassSpeed + misjudgedSeconds;
            var onRotor =
                rotor.Position
                + Vector3.Transform(place - rotor.Position, Maths.Yaw(-PropMotion.BarDegreesPerSecond * seconds));
            if (
                Level.train.Any(car =>
                    CourseMap.DistanceToZone(car, place + car.Position - ExpectedPosition(car.Transform, seconds))
                    < MinObstacleDistance
                )
                || rotor
                    .Object.GetAllInChildren<PratciseCheckpoint>()
                    .Any(bar => CourseMap.DistanceToZone(bar, onRotor) < MinObstacleDistance)
            )
            {
                return false;
            }
        }
        return true;
    }
}
