namespace Strikora.Control;

/// <summary>
/// Where players await the ball that a team-mate brings before the goal. Of forwards and central midfielders the two nearest
/// to the goal run to its posts, and the next one to the edge of the area, for what comes back. On the side of the ball the
/// wide midfielder runs down the line.
/// </summary>
static class RunsBeforeGoal
{
    /// <summary>None while he keeps to his own place.</summary>
    public static Vector3? PlaceFor(IPlayerView player, IBallView ball)
    {
        const float begins = 150;
        Vector3 play = TeamTactics.WherePlayGoes(ball);
        int forward = player.Team.FieldSide.Forward();
        if (Sheet.HalfLength - play.X * forward > begins)
        {
            return null;
        }
        Vector3 At(float fromGoalLine, float z) => new(forward * (Sheet.HalfLength - fromGoalLine), 0, z);

        if (player.Role is { Position: PlayerRolePosition.Midfielder, Side: not PlayerRoleSide.Center })
        {
            return play.Z * player.Position.Z > 0 ? At(22, 34 * MathF.Sign(player.Position.Z)) : null;
        }
        if (!RunsThroughMiddle(player))
        {
            return null;
        }
        Vector3 goal = At(0, 0);
        float mine = Vector3.DistanceSquared(player.Position, goal);
        float nearest = float.MaxValue;
        IPlayerView? partner = null;
        int ahead = 0;
        foreach (var mate in player.Team.Players)
        {
            if (mate == player || mate.HasBall || !RunsThroughMiddle(mate))
            {
                continue;
            }
            float theirs = Vector3.DistanceSquared(mate.Position, goal);
            ahead += theirs < mine ? 1 : 0;
            if (theirs < nearest)
            {
                nearest = theirs;
                partner = mate;
            }
        }
        return ahead switch
        {
            0 or 1 => At(10, Lane(play.Z, player.Position.Z > partner?.Position.Z)),
            2 => At(30, 0),
            _ => null,
        };
    }

    /// <summary>One of two runs to each post. Who brings the ball through the middle has them on either side, not in his way.</summary>
    static float Lane(float ball, bool isUpper)
    {
        const float post = 8;
        const float room = 16;
        float side = isUpper ? 1 : -1;
        return side * (MathF.Abs(ball) > room ? post : MathF.Max(post, side * ball + room));
    }

    static bool RunsThroughMiddle(IPlayerView player) =>
        player.Role.Position == PlayerRolePosition.Attacker
        || player.Role is { Position: PlayerRolePosition.Midfielder, Side: PlayerRoleSide.Center };
}
