namespace Strikora.Stage;

/// <summary>
/// A user who plays well, and near the goal passes to a team-mate who shoots without controlling the ball first.
/// </summary>
abstract class FirstTimeShooter : GoodUser
{
    const float MaxShotDistance = 32;

    /// <summary>Distance in units that the passing player still runs before kicking the ball.</summary>
    const float RunDistanceBeforeKick = 5;

    /// <summary>Seconds before the arrival of a ball in the air at which the user presses Shoot.</summary>
    const float AirBallPressSeconds = .6f;
    const float GroundBallPressSeconds = .28f;

    /// <summary>Finds the team-mate in front of the goal to whom a pass has most space; null if no pass is safe.</summary>
    protected SoccerPlayer? FindMateInFrontOfGoal(Vector3 position)
    {
        const float nearest = 9;
        const float farthest = 32;
        const float widest = 22;
        SoccerPlayer? best = null;
        float most = 3;
        position += ControlledPlayer.Transform.Forward * RunDistanceBeforeKick;
        foreach (var mate in OwnTeam.Players)
        {
            if (
                mate is not { IsGoalkeeper: false }
                || mate == ControlledPlayer
                || MathF.Abs(mate.Position.Z) > widest
                || Distance(mate.Position, Goal) > farthest
                || Distance(mate.Position, position) < nearest
            )
            {
                continue;
            }
            float room = MathF.Min(
                OpponentDistanceToPath(Maths.Lerp(position, mate.Position, .2f), mate.Position),
                KeeperDistanceToPath(position, mate.Position)
            );
            if (room > most)
            {
                (best, most) = (mate, room);
            }
        }
        return best;
    }

    /// <summary>
    /// Distance in units between a pass and the goalkeeper's reach; negative if the goalkeeper can get the ball.
    /// </summary>
    float KeeperDistanceToPath(Vector3 from, Vector3 to)
    {
        const float reach = 5;
        var way = (to - from).Flat();
        var keeper = OpposingTeam.Players[0]!.Position;
        float along = Math.Clamp(Vector3.Dot(keeper - from, way) / way.LengthSquared(), 0, 1);
        return Distance(keeper, from + way * along) - reach;
    }

    /// <summary>Passes hard enough for the ball to reach the team-mate in the air.</summary>
    protected void PassInAir(SoccerPlayer mate)
    {
        ReleaseButton("Shoot");
        ReleaseButton("Special");
        RunTo(mate.Position);
        Hold("Pass", .48f);
    }

    protected override void PlayWithoutBall()
    {
        bool isServed =
            Ball is { Owner: null, PreviousOwner: SoccerPlayer { IsGoalkeeper: false } server }
            && server != ControlledPlayer
            && server.ParentTeam == OwnTeam
            && Distance(ControlledPlayer.Position, Goal) < MaxShotDistance;
        if (!isServed)
        {
            base.PlayWithoutBall();
            return;
        }
        ReleaseStick();
        float seconds = Ball.SecondsToReach(ControlledPlayer.Position);
        if (!Ball.CanBeFocused && seconds < AirBallPressSeconds)
        {
            Tap("Shoot");
        }
        else if (Ball.CanBeFocused && seconds < GroundBallPressSeconds)
        {
            HoldOnce("Shoot", GroundBallPressSeconds + .2f);
        }
        else if (Ball.CanBeFocused)
        {
            RunTo(Ball.MeetingPoint(ControlledPlayer.Position));
        }
    }
}
