using static Strikora.Control.RegionFlags;

namespace Strikora.Control;

/// <summary>
/// Decides how a computer player runs to the grid cell that he has chosen: by which path, and whether he hurries.
/// </summary>
sealed class RunPlanner(IPlayerActions player, IMatchView game)
{
    /// <param name="target">The position of the grid cell.</param>
    /// <param name="why">The flags of the grid cell, which tell why the player goes there.</param>
    public void RunTo(Vector3 target, RegionFlags why)
    {
        bool goesForBall = (why & FieldPlayerDecisions.BallFlags) != 0;
        if (player.HasBall)
        {
            player.MoveAndChangeState(KeepStraight(target));
        }
        else if ((why & ENEMYWITHBALL_FLAG) != 0 && game.Ball.Owner is { } carrier && carrier.Team != player.Team)
        {
            player.MoveAndChangeState(PredictPosition(carrier));
        }
        else if (goesForBall || IsInHurry(target))
        {
            player.MoveAndChangeState(KeepApartFromMates(target, goesForBall));
        }
        else
        {
            player.KeepPosition(target);
        }
    }

    /// <summary>
    /// Lets a player with the ball run straight on if the target is nearly ahead of him. Without this, he would sway
    /// from cell to cell.
    /// </summary>
    Vector3 KeepStraight(Vector3 target)
    {
        const float nearlyAhead = .95f;
        return player.Faces(target) > nearlyAhead
            ? player.Position + player.Forward * Vector3.Distance(player.Position, target)
            : target;
    }

    /// <summary>
    /// Returns where a running opponent will be when the player reaches him. Without this, nobody would catch an
    /// opponent who runs straight at the goal.
    /// </summary>
    Vector3 PredictPosition(IPlayerView opponent)
    {
        const float paceWithBall = 9;
        const float farthest = 8;
        float away = Vector3.Distance(player.Position, opponent.Position);
        return opponent.IsMoving
            ? opponent.Position
                + opponent.Forward * MathF.Min(farthest, away * paceWithBall / PitchDimensions.RunningSpeed)
            : opponent.Position;
    }

    /// <summary>
    /// Whether the player hurries to his position: one of the goals is in danger, and he is still some way off.
    /// </summary>
    bool IsInHurry(Vector3 target)
    {
        const float inPlace = 4;
        bool attacks = TeamTactics.HasBall(player.Team, game.Ball);
        bool isOurHalf = TeamTactics.PredictBallPosition(game.Ball).X < 0 == (player.Team.FieldSide == FieldSide.Left);
        return (attacks != isOurHalf || TeamTactics.AwaitsKeeperKick(player.Team, game.Ball))
            && Vector3.Distance(player.Position, target) > inPlace;
    }

    /// <summary>
    /// Leads a player away from a team-mate with the ball, so that the two don't run side by side. Unless the player goes
    /// for the ball, he also keeps away from the user's player.
    /// </summary>
    Vector3 KeepApartFromMates(Vector3 target, bool goesForBall)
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
                return player.Position + ((target - player.Position).Flat().Normalised() + apart.Normalised()) * steps;
            }
        }
        return target;
    }
}
