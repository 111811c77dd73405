namespace Strikora.Workshop;

/// <summary>
/// Brings about what a match otherwise takes its time for. The ball is put where it has to be; all that follows is the
/// match's own doing.
/// </summary>
public static class Moments
{
    /// <summary>A corner for the team; top is the flag at the upper touch line.</summary>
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

    /// <summary>A goal for the team, by one of its own players or one of the others'.</summary>
    public static void Goal(Game match, Team team, bool own = false) =>
        Put(
            match,
            own ? match.OtherTeam(team) : team,
            new(match.OtherTeam(team).FieldSide.End() * (Sheet.HalfLength + 1.5f), 1, 3)
        );

    /// <summary>The team's striker has the ball before the goal, a little to one side, and only the goalkeeper before him.</summary>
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

    /// <summary>The added time of this half is over, too.</summary>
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
