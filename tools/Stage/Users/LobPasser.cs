namespace Strikora.Stage;

/// <summary>
/// A user who plays well until a team-mate is free behind the defence, and then lifts the ball over everybody to this
/// team-mate.
/// </summary>
sealed class LobPasser : GoodUser
{
    const float MaxReceiverDistanceToGoal = 65;
    const float MinDistanceGainedByPass = 12;
    const float MinOpponentDistance = 5;

    protected override void PlayWithBall()
    {
        var here = ControlledPlayer.Position;
        if (
            IsHolding("Pass")
            || IsHolding("Shoot")
            || WantsToShoot(here, Distance(here, Goal))
            || FindFreeRunner(here) is not { } mate
        )
        {
            base.PlayWithBall();
            return;
        }
        RunTo(mate.Position);
        Hold("Pass", .6f);
    }

    /// <summary>Finds the foremost team-mate who has only the goalkeeper between himself and the goal.</summary>
    SoccerPlayer? FindFreeRunner(Vector3 position)
    {
        float farthest = MathF.Min(MaxReceiverDistanceToGoal, Distance(position, Goal) - MinDistanceGainedByPass);
        return OwnTeam
            .Players.Where(mate =>
                mate is { IsGoalkeeper: false }
                && mate != ControlledPlayer
                && Distance(mate.Position, position) is > 18 and < 80
                && Distance(mate.Position, Goal) < farthest
                && OpponentDistanceToPath(mate.Position, Maths.Lerp(mate.Position, Goal, .8f)) > MinOpponentDistance
            )
            .MinBy(mate => Distance(mate!.Position, Goal));
    }
}
