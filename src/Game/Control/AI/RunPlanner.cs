using static Strikora.Control.RegionFlags;

namespace Strikora.Control;

/// <summary>
/// Decides how a computer player runs to the cell that he has chosen: by which path, and whether he hurries.
/// </summary>
sealed class RunPlanner(IPlayerActions player, IMatchView game)
{
    /// <param name="there">The position of the cell.</param>
    /// <param name="why">The flags of the cell, which tell why the player goes there.</param>
    public void RunTo(Vector3 there, RegionFlags why)
    {
        bool goesForBall = (why & FieldPlayerDecisions.BallFlags) != 0;
        if (player.HasBall)
        {
            player.MoveAndChangeState(KeepStraight(there));
        }
        else if ((why & ENEMYWITHBALL_FLAG) != 0 && game.Ball.Owner is { } carrier && carrier.Team != player.Team)
        {
            player.MoveAndChangeState(PredictPosition(carrier));
        }
        else if (goesForBall || IsInHurry(there))
        {
            player.MoveAndChangeState(KeepApartFromMates(there, goesForBall));
        }
        else
        {
            player.KeepPosition(there);
        }
    }

    /// <summary>
    /// Lets a player with the ball run straight on if the target is nearly ahead of him. Without this, he would sway
    /// from cell to cell.
    /// </summary>
    Vector3 KeepStraight(Vector3 there)
    {
        const float nearlyAhead = .95f;
        return player.Faces(there) > nearlyAhead
            ? player.Position + player.Forward * Vector3.Distance(player.Position, there)
            : there;
    }

    /// <summary>
    /// Returns where a running opponent will be when the player reaches him. Without this, nobody would catch an
    /// opponent who runs straight at the goal.
    /// </summary>
    Vector3 PredictPosition(IPlayerView man)
    {
        const float paceWithBall = 9;
        const float farthest = 8;
        float away = Vector3.Distance(player.Position, man.Position);
        return man.IsMoving
            ? man.Position + man.Forward * MathF.Min(farthest, away * paceWithBall / PitchDimensions.RunningSpeed)
            : man.Position;
    }

    /// <summary>
    /// Whether the player hurries, as to where his team attacks or defends a goal. Once he is near the position, he
    /// doesn't.
    /// </summary>
    bool IsInHurry(Vector3 there)
    {
        const float inPlace = 4;
        bool attacks = TeamTactics.HasBall(player.Team, game.Ball);
        bool isOurHalf = TeamTactics.PredictPlayPosition(game.Ball).X < 0 == (player.Team.FieldSide == FieldSide.Left);
        return (attacks != isOurHalf || TeamTactics.AwaitsKeeperKick(player.Team, game.Ball))
            && Vector3.Distance(player.Position, there) > inPlace;
    }

    /// <summary>
    /// Turns a player away from a team-mate with the ball, so that the two don't run as a pair; also from the user's
    /// player, unless he goes for the ball himself.
    /// </summary>
    Vector3 KeepApartFromMates(Vector3 there, bool goesForBall)
    {
        const float fromCarrier = 18;
        const float fromUser = 5;
        const float steps = 10;
        foreach (var mate in player.Team.Players)
        {
            float room =
                mate.HasBall ? fromCarrier
                : mate.IsPlayerControlled && !goesForBall ? fromUser
                : 0;
            Vector3 apart = (player.Position - mate.Position).Flat();
            if (mate != player && apart.Length() < room)
            {
                return player.Position + ((there - player.Position).Flat().Normalised() + apart.Normalised()) * steps;
            }
        }
        return there;
    }
}
