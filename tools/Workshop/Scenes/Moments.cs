namespace Strikora.Workshop;

/// <summary>
/// Brings about match situations that would otherwise take minutes to occur. Only the ball is moved; the match itself
/// does the rest.
/// </summary>
public static class Moments
{
    /// <summary>Causes a corner for the team, from the upper or the lower flag.</summary>
    public static void Corner(Game match, Team team, bool top) =>
        Put(
            match,
            match.OtherTeam(team),
            new(match.OtherTeam(team).FieldSide.End() * (Sheet.HalfLength + 2), .25f, top ? 30 : -30)
        );

    public static void GoalKick(Game match, Team team) =>
        Put(match, match.OtherTeam(team), new(team.FieldSide.End() * (Sheet.HalfLength + 2), .25f, -30));

    public static void ThrowIn(Game match, Team team, bool top, float x = 20) =>
        Put(match, match.OtherTeam(team), new(x, .25f, (top ? 1 : -1) * (Sheet.HalfWidth + 2)));

    /// <summary>Causes a goal for the team: a normal one, or an own goal of the opponents.</summary>
    public static void Goal(Game match, Team team, bool own = false) =>
        Put(
            match,
            own ? match.OtherTeam(team) : team,
            new(match.OtherTeam(team).FieldSide.End() * (Sheet.HalfLength + 1.5f), 1, 3)
        );

    /// <summary>
    /// Gives the ball to the team's striker in front of the goal, slightly to one side, with only the goalkeeper ahead.
    /// </summary>
    public static void ChanceToScore(Game match, Team team)
    {
        int end = match.OtherTeam(team).FieldSide.End();
        foreach (var opponent in match.OtherTeam(team).Players)
        {
            if (opponent is { IsGoalkeeper: false } && opponent.Position.X * end > 40)
            {
                opponent.SetPosition(opponent.Position with { X = 40 * end }, true);
            }
        }
        var striker = team.GetPlayer(team.PlayerCount - 1)!;
        striker.StopAll(true);
        striker.SetPosition(new(end * (Sheet.HalfLength - 24), 0, -9), true);
        striker.SetAngle(end * 70);
        striker.GiveBall(Ball.Instance);
    }

    /// <summary>Ends the current half, including its added time.</summary>
    public static void EndHalf(Game match)
    {
        var clock = match.UIGameTime;
        if (clock.IsFirstHalf)
        {
            clock.halfTimeExtra = clock.GameMinutes - clock.fullTimeMinutes / 2;
        }
        else
        {
            clock.fullTimeExtra = clock.GameMinutes - clock.fullTimeMinutes;
        }
    }

    static int End(this FieldSide side) => side == FieldSide.Left ? -1 : 1;

    static void Put(Game match, Team touchedLast, Vector3 place)
    {
        var ball = Ball.Instance!;
        var player = touchedLast.GetPlayer(touchedLast.PlayerCount - 1)!;
        ball.Owner?.GiveBall(null);
        ball.UpdateOwnership(player, true);
        ball.UpdateOwnership(null, true);
        ball.Parent = null;
        ball.SetPosition(place, false);
    }
}
