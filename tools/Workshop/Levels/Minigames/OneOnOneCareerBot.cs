using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>Runs at the opponent, gets past with a trick, and shoots when the path to the goal is free.</summary>
sealed class OneOnOneCareerBot : Bot<OneOnOneCareer>
{
    const float TrickDistance = 9;
    const float ClosingSpeed = 20;

    /// <summary>Seconds by which the next trick comes too early.</summary>
    float trickTimingError;

    protected override IEnumerable Play()
    {
        var rival = Level.Opponents[0];
        var goal = -Level.playerGoal.Position;
        trickTimingError = Me.Position.X < 0 ? TimingErrorAt(secondsAhead: 1) : trickTimingError;
        var toRival = ExpectedPosition(rival.Transform) - Me.Position;
        bool isInTheWay = toRival.X > 0 && MathF.Abs(toRival.Z) < 4;
        if (rival.HasBall)
        {
            yield return WinBall();
        }
        else if (!Me.HasBall)
        {
            Release("Shoot");
            Run(Ball.Position.X < goal.X - 10 ? ExpectedPosition(Ball.Transform) - Me.Position : Vector3.Zero);
            yield return Pause(Skill.ReactionSeconds / 3);
        }
        else if (toRival.X > 0 && toRival.Length() < TrickDistance + trickTimingError * ClosingSpeed)
        {
            Release("Shoot");
            yield return Tap("Special");
            yield return WaitUntil(() => !Me.Controller.IsSpecialMove);
        }
        else if (Distance(Me.Position, goal) < 26 && !isInTheWay && CanHitGoal(goal))
        {
            RunRoughlyTowards(goal - Me.Position);
            yield return Kick("Shoot", .4f);
            yield return Pause(.6f);
        }
        else
        {
            Release("Shoot");
            Run(goal with { X = MathF.Min(goal.X, Me.Position.X + 10) } - Me.Position);
            yield return Pause(Skill.ReactionSeconds / 3);
        }
    }

    /// <summary>
    /// Whether the player can hit the goal from the present position, since keys allow only straight and diagonal shots.
    /// </summary>
    bool CanHitGoal(Vector3 goal) => Skill.UsedDevice == InputDevice.Gamepad || MathF.Abs(Me.Position.Z - goal.Z) < 5;
}
