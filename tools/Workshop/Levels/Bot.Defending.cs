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
}
