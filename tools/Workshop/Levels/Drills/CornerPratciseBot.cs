using System.Collections;

namespace Strikora.Workshop;

/// <summary>Kicks the corner to a team-mate, who shoots at once, or as soon as the ball is under control.</summary>
sealed class CornerPratciseBot : Bot<CornerPratcise>
{
    protected override IEnumerable Play()
    {
        var goal = Goal * MathF.Sign(Ball.Position.X);
        yield return KickAt(Level.Players[1].Position.WithY(1), power: .55f);
        yield return Pause(.9f);
        yield return Tap("Shoot");
        while (true)
        {
            yield return WaitUntil(() => Me.HasBall && !Me.IsLocked);
            yield return Pause(Skill.ReactionSeconds);
            Run(goal - Me.Position);
            yield return Kick("Shoot", .35f);
            ReleaseStick();
            yield return Pause(.5f);
        }
    }
}
