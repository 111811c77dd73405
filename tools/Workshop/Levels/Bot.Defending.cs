using System.Collections;

namespace Strikora.Workshop;

partial class Bot
{
    const float TackleFrom = 11;

    /// <summary>
    /// Defends for a moment: runs to where the ball carrier is heading, and holds "Shoot" when the ball is near or
    /// loose.
    /// </summary>
    protected IEnumerable WinBall()
    {
        float distance = Distance(Me.Position, Expected(Ball.Transform));
        Hold("Shoot", distance < TackleFrom || !Ball.HasOwner);
        Run(Expected(Ball.Transform, distance / Sheet.RunningPace * .7f) - Me.Position);
        yield return Pause(Skill.Reaction / 3);
    }

    /// <summary>
    /// Defends for a moment with slide tackles: runs towards the ball, and slides when the ball is about to come within
    /// reach.
    /// </summary>
    protected IEnumerable SlideForBall()
    {
        const float SlideSeconds = .45f;
        const float SlideReach = 8;
        float distance = Distance(Me.Position, Expected(Ball.Transform));
        Run(Expected(Ball.Transform, distance / Sheet.RunningPace * .5f) - Me.Position);
        var way = (Expected(Ball.Transform, SlideSeconds) - Me.Position).Flat();
        if (
            Ball.HasOwner
            && way.Length() < SlideReach + Error(Skill.ReleaseError * 10)
            && Maths.Angle(way, Me.Transform.Forward) < 35
        )
        {
            yield return Tap("Special");
        }
        yield return Pause(Skill.Reaction / 3);
    }
}
