using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Turns to the next team-mate, and passes when the bot expects the path of the ball to stay free.</summary>
sealed class SaveTheBallBot : Bot<SaveTheBall>
{
    const float PassSpeed = 22;
    const float WindUp = .4f;
    const float Berth = 3;

    protected override IEnumerable Play()
    {
        Array.ForEach(Level.train, car => Seen(car.Transform));
        yield return Until(() => Me.HasBall);
        var passer = Me;
        var mate = Level.Players.SkipWhile(figure => figure != passer).Skip(1).FirstOrDefault() ?? passer;
        Run(mate.Position - passer.Position);
        yield return Pause(Skill.Reaction);
        yield return Until(
            () => Maths.Angle(passer.Transform.Forward, (mate.Position - passer.Position).Flat()) < 30,
            3
        );
        float misjudged = Misjudged(secondsAhead: 1);
        yield return Until(() => IsFree(passer.Position, mate.Position, misjudged));
        yield return Kick("Pass", .25f);
        Rest();
        yield return Until(() => Me != passer, limit: 3);
    }

    bool IsFree(Vector3 from, Vector3 to, float misjudged)
    {
        var rotor = Level.rotatingColliders;
        for (float along = 0; along < Distance(from, to); along++)
        {
            var place = Maths.MoveTowards(from, to, along);
            float seconds = WindUp + along / PassSpeed + misjudged;
            var onRotor =
                rotor.Position + Vector3.Transform(place - rotor.Position, Maths.Yaw(-PropMotion.BarSpeed * seconds));
            if (
                Level.train.Any(car =>
                    CourseMap.Clearance(car, place + car.Position - Expected(car.Transform, seconds)) < Berth
                )
                || rotor
                    .Object.AllInChildren<PratciseCheckpoint>()
                    .Any(bar => CourseMap.Clearance(bar, onRotor) < Berth)
            )
            {
                return false;
            }
        }
        return true;
    }
}
