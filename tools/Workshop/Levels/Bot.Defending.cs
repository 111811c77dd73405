using System.Collections;

namespace Strikora.Workshop;

partial class Bot
{
    const float TackleDistance = 11;

    /// <summary>
    /// Defends for a moment: runs to where the ball carrier is heading, and holds "Shoot" when the ball is near or
    /// loose.
    /// </summary>
    protected IEnumerable WinBall()
    {
        float distance = Distance(Me.Position, ExpectedPosition(Ball.Transform));
        Hold("Shoot", distance < TackleDistance || !Ball.HasOwner);
        Run(ExpectedPosition(Ball.Transform, distance / PitchDimensions.RunningSpeed * .7f) - Me.Position);
        yield return Pause(Skill.ReactionSeconds / 3);
    }

    /// <summary>
    /// Defends for a moment with slide tackles: runs towards the ball, and slides when the ball is about to come within
    /// reach.
    /// </summary>
    protected IEnumerable SlideForBall()
    {
        const float SlideSeconds = .45f;
        const float SlideReach = 8;
        float distance = Distance(Me.Position, ExpectedPosition(Ball.Transform));
        Run(ExpectedPosition(Ball.Transform, distance / PitchDimensions.RunningSpeed * .5f) - Me.Position);
        var way = (ExpectedPosition(Ball.Transform, SlideSeconds) - Me.Position).Flat();
        if (
            Ball.HasOwner
            && way.Length() < SlideReach + RandomError(Skill.ReleaseErrorSeconds * 10)
            && Maths.Angle(way, Me.Transform.Forward) < 35
        )
        {
            yield return Tap("Special");
        }
        yield return Pause(Skill.ReactionSeconds / 3);
    }
}
