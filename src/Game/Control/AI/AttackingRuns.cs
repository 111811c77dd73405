namespace Strikora.Control;

/// <summary>
/// Chooses where players await the ball when a team-mate attacks. Of the forwards and central midfielders, the two
/// nearest to the goal run to its posts, and the next one to the edge of the penalty area for rebounds. The wide
/// midfielder on the ball's side runs along the touchline.
/// </summary>
static class AttackingRuns
{
    /// <summary>Returns where a player should await the ball, or null if he keeps his usual position.</summary>
    public static Vector3? RunTargetFor(IPlayerView player, IBallView ball)
    {
        const float begins = 150;
        Vector3 play = TeamTactics.PredictBallPosition(ball);
        int forward = player.Team.FieldSide.Forward();
        if (PitchDimensions.HalfLength - play.X * forward > begins)
        {
            return null;
        }
        Vector3 At(float fromGoalLine, float z) => new(forward * (PitchDimensions.HalfLength - fromGoalLine), 0, z);

        if (player.Role is { Position: PlayerRolePosition.Midfielder, Side: not PlayerRoleSide.Center })
        {
            return play.Z * player.Position.Z > 0 ? At(22, 34 * MathF.Sign(player.Position.Z)) : null;
        }
        if (!PlaysInCentre(player))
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
            if (mate == player || mate.HasBall || !PlaysInCentre(mate))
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
            0 or 1 => At(10, GoalpostRunZ(play.Z, player.Position.Z > partner?.Position.Z)),
            2 => At(30, 0),
            _ => null,
        };
    }

    /// <summary>
    /// Returns the z coordinate for one of the two players who run to the goalposts. If the ball comes through the centre,
    /// they keep to either side of it.
    /// </summary>
    static float GoalpostRunZ(float ballZ, bool runsToLargerZ)
    {
        const float post = 8;
        const float room = 16;
        float side = runsToLargerZ ? 1 : -1;
        return side * (MathF.Abs(ballZ) > room ? post : MathF.Max(post, side * ballZ + room));
    }

    static bool PlaysInCentre(IPlayerView player) =>
        player.Role.Position == PlayerRolePosition.Attacker
        || player.Role is { Position: PlayerRolePosition.Midfielder, Side: PlayerRoleSide.Center };
}
