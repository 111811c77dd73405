using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Passes at a moment when no obstacle will be in the ball's path.</summary>
sealed class PassExchangeBot : Bot<PassExchange>
{
    const float PassPower = .3f;

    // Seconds from pressing the button until the ball is between the rotating bars, and until the ball is in the
    // centre.
    const float SecondsToBars = .5f;
    const float SecondsToCentre = .8f;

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
                ReflectAtEnds(ExpectedPosition(level.gateCp.Transform, SecondsToCentre).Z, PassCareer1.MaxGateOffset)
            ) < 2.5f,
            PassCareer4 level => AreWallsAside(level) && AreBarsAside(level.rotatingColliders),
            _ => AreWallsAside((PassPastWalls)Level),
        };

    bool AreWallsAside(PassPastWalls level) =>
        level.walls.All(wall =>
            MathF.Abs(ExpectedPosition(wall.Transform, SecondsToCentre).X) > PassPastWalls.GetWallHalfWidth(wall) + 3.5f
        );

    static bool AreBarsAside(Transform rotor)
    {
        float turn = SecondsToBars * PassCareer4.BarDegreesPerSecond;
        return rotor.Children.All(arm =>
            MathF.Abs(Maths.DeltaAngle(Maths.YawOf(arm.Right) + turn, Me.Transform.Angles.Y)) > 42
        );
    }
}
