namespace Strikora.Control;

/// <summary>Where a side stands as a whole: who has the ball, its offside line, its lines of defence, midfield and attack.</summary>
public static class TeamTactics
{
    /// <summary>One of the side's players has the ball, or had it last when it is free.</summary>
    public static bool HasBall(ITeamView team, IBallView ball) => (ball.Owner ?? ball.PreviousOwner)?.Team == team;

    /// <summary>The opposing goalkeeper holds the ball: what he does next may go over everybody.</summary>
    public static bool AwaitsKick(ITeamView team, IBallView ball) =>
        ball.Owner is { IsGoalkeeper: true, BallInHands: true } keeper && keeper.Team != team;

    /// <summary>Where the ball will be fought for: where it comes down, a few steps ahead of whoever runs with it, or where it is.</summary>
    public static Vector3 WherePlayGoes(IBallView ball)
    {
        const float steps = 4;
        if (ball.Owner is { } owner)
        {
            return (owner.IsMoving ? owner.Position + owner.Forward * steps : owner.Position).Flat();
        }
        return (ball.IsMovingAI && !ball.CanBeFocused ? ball.Target : ball.Position).Flat();
    }

    /// <summary>The field player nearest to a point who is on his feet; of two equally near ones the first.</summary>
    public static IPlayerView? GetClosestPlayer(ITeamView team, Vector3 point, IPlayerView? skipPlayer = null)
    {
        IPlayerView? closest = null;
        var players = team.Players;
        for (int i = 0; i < players.Length; i++)
        {
            IPlayerView p = players[i];
            if (p.IsGoalkeeper || p.IsTackled || p == skipPlayer)
            {
                continue;
            }
            if (
                closest == null
                || Vector3.DistanceSquared(p.Position, point) < Vector3.DistanceSquared(closest.Position, point)
            )
            {
                closest = p;
            }
        }
        return closest;
    }

    /// <summary>An opponent who is so near takes the ball with his next step.</summary>
    public const float ArmsLength = 6;

    /// <summary>An opponent is near enough to take the ball from him soon.</summary>
    public static bool IsTroubled(IPlayerView player, float near = 10)
    {
        foreach (var opponent in player.Team.OtherTeam.Players)
        {
            if (!opponent.IsGoalkeeper && Vector3.Distance(opponent.Position, player.Position) < near)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>
    /// Where he awaits the ball that a team-mate brings before the goal; none while he keeps to his place. Of forwards and
    /// central midfielders the two nearest to the goal run to its posts, and the next one to the edge of the area, for what
    /// comes back. On the side of the ball the wide midfielder runs down the line.
    /// </summary>
    public static Vector3? RunBeforeGoal(IPlayerView player, IBallView ball)
    {
        const float begins = 150;
        Vector3 play = WherePlayGoes(ball);
        int forward = player.Team.FieldSide == FieldSide.Left ? 1 : -1;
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

    /// <summary>The column of the other side's deepest field player.</summary>
    public static int OffsideLineX(ITeamView team, RegionFactory grid)
    {
        bool right = team.FieldSide == FieldSide.Right;
        int line = right ? grid.NumRegionsX : 0;
        var players = team.OtherTeam.Players;
        for (int i = 0; i < players.Length; i++)
        {
            if (players[i].IsGoalkeeper)
            {
                continue;
            }
            int x = grid.CellAt(players[i].Position).X;
            if (x >= 0)
            {
                line = right ? Math.Min(line, x) : Math.Max(line, x);
            }
        }
        return line;
    }

    /// <summary>An attacker who defends stays ahead of this column, that of the foremost midfielder; -1 is no bound.</summary>
    public static int GetFormationLowerY(IPlayerView player, bool isDefending, RegionFactory grid) =>
        isDefending && player.Role.Position == PlayerRolePosition.Attacker
            ? Line(player.Team, PlayerRolePosition.Midfielder, true, grid)
            : -1;

    /// <summary>A player stays behind this column, that of the hindmost player of the line ahead of him; -1 is no bound.</summary>
    public static int GetFormationUpperY(IPlayerView player, bool isDefending, RegionFactory grid) =>
        player.Role.Position switch
        {
            PlayerRolePosition.Midfielder => Line(player.Team, PlayerRolePosition.Attacker, false, grid),
            PlayerRolePosition.Defender => Line(
                player.Team,
                isDefending ? PlayerRolePosition.Attacker : PlayerRolePosition.Midfielder,
                false,
                grid
            ),
            _ => -1,
        };

    static int Line(ITeamView team, PlayerRolePosition position, bool foremost, RegionFactory grid)
    {
        bool largest = foremost == (team.FieldSide == FieldSide.Left);
        int line = -1;
        var players = team.Players;
        for (int i = 0; i < players.Length; i++)
        {
            if (players[i].IsGoalkeeper || players[i].Role.Position != position)
            {
                continue;
            }
            int x = grid.CellAt(players[i].Position).X;
            if (x >= 0 && (line < 0 || (largest ? x > line : x < line)))
            {
                line = x;
            }
        }
        return line;
    }
}
