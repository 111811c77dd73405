using System.Collections;

namespace Strikora.Workshop;

partial class Bot
{
    const float TackleFrom = 11;

    /// <summary>One moment of defending: he runs into the carrier's way, and holds Shoot once he is near or the ball is loose.</summary>
    protected IEnumerable WinBall()
    {
        float distance = Distance(Me.Position, Expected(Ball.Transform));
        Hold("Shoot", distance < TackleFrom || !Ball.HasOwner);
        Run(Expected(Ball.Transform, distance / Sheet.RunningPace * .7f) - Me.Position);
        yield return Pause(Skill.Reaction / 3);
    }

    /// <summary>The same with slides: he goes down when the ball is about to be within his reach.</summary>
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
