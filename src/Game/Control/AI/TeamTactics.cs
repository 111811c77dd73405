namespace Strikora.Control;

/// <summary>Where a side stands as a whole: who has the ball, its offside line, its lines of defence, midfield and attack.</summary>
public static class TeamTactics
{
    /// <summary>One of the side's players has the ball, or had it last when it is free.</summary>
    public static bool HasBall(ITeamView team, IBallView ball) => (ball.Owner ?? ball.PreviousOwner)?.Team == team;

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
