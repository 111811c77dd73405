using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>
/// Passes the ball round the circle to the player in front of the gate, who passes straight through the gate.
/// </summary>
sealed class PassCircleCareerBot : Bot<PassCircleCareer>
{
    protected override IEnumerable Play()
    {
        yield return WaitUntil(() => Me.HasBall);
        yield return Pause(.3f + Skill.ReactionSeconds);
        var front = Level.gate.Transform.Forward;
        bool isInFront = Maths.Angle(Me.Position.Flat(), front) < 40;
        var others = Level.Players.Where(mate => mate != Me).OrderBy(mate => Distance(mate.Position, Me.Position));
        var mate = isInFront ? others.Last() : others.Take(2).MinBy(mate => Maths.Angle(mate.Position.Flat(), front))!;
        yield return TurnTowards(mate.Position);
        yield return WaitForReaction();
        yield return Kick("Shoot", power: isInFront ? .25f : .1f);
        yield return WaitUntil(() => !Ball.HasOwner, maxSeconds: 1);
    }
}
