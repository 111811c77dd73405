using System.Collections;

namespace Strikora.Workshop;

/// <summary>Sprints into the zone and shoots at the empty goal, or passes if an opponent is in the way.</summary>
sealed class AttackingPratciseBot : Bot<AttackingPratcise>
{
    protected override IEnumerable Play()
    {
        var zone = Level.pratciseCheckpoint;
        var mate = Level.Players.First(figure => figure != Me);
        bool isInZone = Me.Position.X > zone.Position.X - zone.box.Size.X / 2;
        bool isPressed = Level.Opponents.Any(IsInTheWay);
        Hold("Special", Skill.CanSprint && Me.HasBall);
        if (!Me.HasBall)
        {
            ReleaseStick();
            yield return WaitUntil(() => Me.HasBall);
        }
        else if (isInZone && CanHitGoal())
        {
            Run(Goal - Me.Position);
            yield return Kick("Shoot", .35f);
            ReleaseStick();
            yield return Pause(1);
        }
        else if (isPressed)
        {
            Run(mate.Position - Me.Position);
            yield return Kick("Pass", .25f);
            yield return Pause(.3f);
        }
        else
        {
            Run(Goal with { X = MathF.Max(Me.Position.X + 8, zone.Position.X) } - Me.Position);
            yield return Pause(Skill.ReactionSeconds / 3);
        }
    }

    bool IsInTheWay(SoccerPlayer opponent)
    {
        var way = ExpectedPosition(opponent.Transform) - Me.Position;
        return way.X > -1 && way.Length() < 13;
    }

    /// <summary>
    /// Whether the player can hit the goal from the present position, since keys allow only straight and diagonal shots.
    /// </summary>
    bool CanHitGoal()
    {
        float aside = MathF.Abs(Me.Position.Z);
        float ahead = Goal.X - Me.Position.X;
        return Skill.UsedDevice == InputDevice.Gamepad || MathF.Abs(aside < .41f * ahead ? aside : aside - ahead) < 9;
    }
}
