using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Passes at a moment when no obstacle will be in the ball's path.</summary>
sealed class PassExchangeBot : Bot<PassExchange>
{
    const float PassPower = .3f;

    // Seconds from pressing the button until the ball is between the rotating bars, and until the ball is in the
    // centre.
    const float SecondsUntilBallReachesBars = .5f;
    const float SecondsUntilBallReachesCentre = .8f;

    protected override IEnumerable Play()
    {
        if (Level is PassCareer1)
        {
            Run(Level.Players.First(mate => mate != Me).Position - Me.Position);
            yield return Pause(.3f);
            ReleaseStick();
        }
        yield return WaitUntil(() => HasWatchedObstacles() && IsPathFree(), maxSeconds: 15);
        yield return Pause(MathF.Abs(RandomError(2 * Skill.ReleaseErrorSeconds)));
        yield return Kick("Pass", PassPower);
        yield return WaitUntil(() => false);
    }

    /// <summary>Whether the bot has watched the obstacles long enough to know how they move.</summary>
    bool HasWatchedObstacles() =>
        HasWatched(
            Level is PassCareer1 gate
                ? [gate.gateCp.Transform]
                : [.. ((PassPastWalls)Level).walls.Select(wall => wall.Transform)]
        );

    bool IsPathFree() =>
        Level switch
        {
            PassCareer1 level => MathF.Abs(
                ReflectAtEnds(
                    ExpectedPosition(level.gateCp.Transform, SecondsUntilBallReachesCentre).Z,
                    PassCareer1.MaxGateOffset
                )
            ) < 2.5f,
            PassCareer4 level => AreWallsOutOfTheWay(level) && AreBarsOutOfTheWay(level.rotatingColliders),
            _ => AreWallsOutOfTheWay((PassPastWalls)Level),
        };

    bool AreWallsOutOfTheWay(PassPastWalls level) =>
        level.walls.All(wall =>
            MathF.Abs(ExpectedPosition(wall.Transform, SecondsUntilBallReachesCentre).X)
            > PassPastWalls.GetWallHalfWidth(wall) + 3.5f
        );

    static bool AreBarsOutOfTheWay(Transform rotor)
    {
        float turn = SecondsUntilBallReachesBars * PassCareer4.BarDegreesPerSecond;
        return rotor.Children.All(arm =>
            MathF.Abs(Maths.DeltaAngle(Maths.YawOf(arm.Right) + turn, Me.Transform.Angles.Y)) > 42
        );
    }
}
