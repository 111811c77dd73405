namespace Strikora.Control;

/// <summary>Answers questions about a whole team, such as whether it has the ball, and where its offside line is.</summary>
public static class TeamTactics
{
    /// <summary>Whether one of the team's players has the ball or, if the ball is free, had it last.</summary>
    public static bool HasBall(ITeamView team, IBallView ball) => (ball.Owner ?? ball.PreviousOwner)?.Team == team;

    /// <summary>Whether the opposing goalkeeper holds the ball, so that the team has to expect a long kick.</summary>
    public static bool AwaitsKeeperKick(ITeamView team, IBallView ball) =>
        ball.Owner is { IsGoalkeeper: true, BallInHands: true } keeper && keeper.Team != team;

    /// <summary>
    /// Returns where players will compete for the ball: where it comes down, where it lies, or a few steps ahead of a player
    /// who runs with it.
    /// </summary>
    public static Vector3 PredictBallPosition(IBallView ball)
    {
        const float steps = 4;
        if (ball.Owner is { } owner)
        {
            return (owner.IsMoving ? owner.Position + owner.Forward * steps : owner.Position).Flat();
        }
        return (ball.IsMovingAI && !ball.CanBeFocused ? ball.Target : ball.Position).Flat();
    }

    /// <summary>Returns the field player nearest to a point. Players who have just been knocked over don't count.</summary>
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

    /// <summary>Distance in units from which an opponent can take the ball with one step.</summary>
    public const float StepToBallDistance = 6;

    /// <summary>Whether an opponent is near enough to take the ball from the player soon.</summary>
    public static bool IsUnderPressure(IPlayerView player, float distance = 10)
    {
        foreach (var opponent in player.Team.OtherTeam.Players)
        {
            if (!opponent.IsGoalkeeper && Vector3.Distance(opponent.Position, player.Position) < distance)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Returns the grid column of the opposing field player who is nearest to his own goal line.</summary>
    public static int OffsideLineX(ITeamView team, RegionFactory grid)
    {
        int line = Line(team.OtherTeam, null, false, grid);
        int without = team.FieldSide == FieldSide.Right ? grid.NumRegionsX : 0;
        return line >= 0 ? line : without;
    }

    /// <summary>
    /// Returns how far back an attacker may go while his team defends: to the grid column of the foremost midfielder. -1
    /// means no limit.
    /// </summary>
    public static int GetFormationLowerY(IPlayerView player, bool isDefending, RegionFactory grid) =>
        isDefending && player.Role.Position == PlayerRolePosition.Attacker
            ? Line(player.Team, PlayerRolePosition.Midfielder, true, grid)
            : -1;

    /// <summary>
    /// Returns how far forward a player may go: to the grid column of the hindmost player in the line ahead of him. -1 means
    /// no limit.
    /// </summary>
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

    /// <summary>
    /// Returns the grid column of the foremost or hindmost player in a line of the formation, or among all field players; -1
    /// if there is none.
    /// </summary>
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
