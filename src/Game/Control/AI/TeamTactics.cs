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
        float least = float.PositiveInfinity;
        foreach (var player in team.Players)
        {
            float away = Vector3.DistanceSquared(player.Position, point);
            if (away < least && !player.IsGoalkeeper && !player.IsTackled && player != skipPlayer)
            {
                closest = player;
                least = away;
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

    /// <summary>The column of the other side's deepest field player.</summary>
    public static int OffsideLineX(ITeamView team, RegionFactory grid)
    {
        int line = Line(team.OtherTeam, null, false, grid);
        int without = team.FieldSide == FieldSide.Right ? grid.NumRegionsX : 0;
        return line >= 0 ? line : without;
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

    /// <summary>The column of the foremost or hindmost player of a line, or of all field players; -1 without any.</summary>
    static int Line(ITeamView team, PlayerRolePosition? position, bool foremost, RegionFactory grid)
    {
        bool largest = foremost == (team.FieldSide == FieldSide.Left);
        int line = -1;
        foreach (var player in team.Players)
        {
            int x = grid.CellAt(player.Position).X;
            bool counts = x >= 0 && !player.IsGoalkeeper && (position == null || player.Role.Position == position);
            if (counts && (line < 0 || (largest ? x > line : x < line)))
            {
                line = x;
            }
        }
        return line;
    }
}
