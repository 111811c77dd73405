using System.Collections;
using Strikora.CareerLevels;

namespace Strikora.Workshop;

/// <summary>Passes at a moment when no obstacle will be in the ball's path.</summary>
sealed class PassExchangeBot : Bot<PassExchange>
{
    const float Power = .3f;

    // Seconds from pressing the button until the ball is between the rotating bars, and until the ball is in the
    // centre.
    const float ToBars = .5f;
    const float ToMiddle = .8f;

    protected override IEnumerable Play()
    {
        if (Level is PassCareer1)
        {
            Run(Level.Players.First(mate => mate != Me).Position - Me.Position);
            yield return Pause(.3f);
            Rest();
        }
        yield return Until(() => SeesAll() && IsOpen(), limit: 15);
        yield return Pause(MathF.Abs(Error(2 * Skill.ReleaseError)));
        yield return Kick("Pass", Power);
        yield return Until(() => false);
    }

    /// <summary>Whether the bot has watched the obstacles long enough to know how they move.</summary>
    bool SeesAll() =>
        HasWatched(
            Level is PassCareer1 gate
                ? [gate.gateCp.Transform]
                : [.. ((PassPastWalls)Level).walls.Select(wall => wall.Transform)]
        );

    bool IsOpen() =>
        Level switch
        {
            PassCareer1 level => MathF.Abs(Swing(Expected(level.gateCp.Transform, ToMiddle).Z, PassCareer1.GateReach))
                < 2.5f,
            PassCareer4 level => AreWallsAside(level) && AreBarsAside(level.rotatingColliders),
            _ => AreWallsAside((PassPastWalls)Level),
        };

    bool AreWallsAside(PassPastWalls level) =>
        level.walls.All(wall =>
            MathF.Abs(Expected(wall.Transform, ToMiddle).X) > PassPastWalls.HalfWidthOf(wall) + 3.5f
        );

    static bool AreBarsAside(Transform rotor)
    {
        float turn = ToBars * PassCareer4.DegreesASecond;
        return rotor.Children.All(arm =>
            MathF.Abs(Maths.DeltaAngle(Maths.YawOf(arm.Right) + turn, Me.Transform.Angles.Y)) > 42
        );
    }
}
