using static Strikora.Control.RegionFlags;

namespace Strikora.Control;

/// <summary>How a computer player gets to the cell that he has chosen: which way, and whether he hurries.</summary>
sealed class RunningLine(IPlayerBody player, IMatchView game)
{
    /// <param name="there">The cell's place.</param>
    /// <param name="why">The cell's flags.</param>
    public void Take(Vector3 there, RegionFlags why)
    {
        bool goesForBall = (why & FieldPlayerDecisions.AtTheBall) != 0;
        if (player.HasBall)
        {
            player.MoveAndChangeState(StraightOn(there));
        }
        else if ((why & ENEMYWITHBALL_FLAG) != 0 && game.Ball.Owner is { } carrier && carrier.Team != player.Team)
        {
            player.MoveAndChangeState(Ahead(carrier));
        }
        else if (goesForBall || Hurries(there))
        {
            player.MoveAndChangeState(ApartFromMate(there, goesForBall));
        }
        else
        {
            player.KeepPlace(there);
        }
    }

    /// <summary>With the ball he corrects his way only when it is worth a turn. Else he would sway from cell to cell.</summary>
    Vector3 StraightOn(Vector3 there)
    {
        const float nearlyAhead = .95f;
        return player.Faces(there) > nearlyAhead
            ? player.Position + player.Forward * Vector3.Distance(player.Position, there)
            : there;
    }

    /// <summary>Where a man on the run will be when this one gets there. Else whoever runs straight at the goal gets there.</summary>
    Vector3 Ahead(IPlayerView man)
    {
        const float paceWithBall = 9;
        const float farthest = 8;
        float away = Vector3.Distance(player.Position, man.Position);
        return man.IsMoving
            ? man.Position + man.Forward * MathF.Min(farthest, away * paceWithBall / Sheet.RunningPace)
            : man.Position;
    }

    /// <summary>Whoever runs to where his side attacks or defends a goal doesn't stroll. Once there, he keeps his place.</summary>
    bool Hurries(Vector3 there)
    {
        const float inPlace = 4;
        bool attacks = TeamTactics.HasBall(player.Team, game.Ball);
        bool isOurHalf = TeamTactics.WherePlayGoes(game.Ball).X < 0 == (player.Team.FieldSide == FieldSide.Left);
        return (attacks != isOurHalf || TeamTactics.AwaitsKick(player.Team, game.Ball))
            && Vector3.Distance(player.Position, there) > inPlace;
    }

    /// <summary>
    /// Near a team-mate who runs with the ball he turns off, or the two would run as a pair. So he does near the user's man,
    /// unless he goes for the ball himself.
    /// </summary>
    Vector3 ApartFromMate(Vector3 there, bool goesForBall)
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
                return player.Position + ((there - player.Position).Flat().Unit() + apart.Unit()) * steps;
            }
        }
        return there;
    }
}
