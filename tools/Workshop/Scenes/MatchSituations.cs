namespace Strikora.Workshop;

/// <summary>
/// Brings about match situations that would otherwise take minutes to occur. Most methods only move the ball, and
/// the match itself does the rest.
/// </summary>
public static class MatchSituations
{
    /// <summary>Causes a corner for the team, from the upper or the lower flag.</summary>
    public static void CauseCorner(Game match, Team team, bool isAtUpperLine) =>
        PlaceBall(
            match,
            match.OtherTeam(team),
            new(
                match.OtherTeam(team).FieldSide.GoalDirectionX() * (PitchDimensions.HalfLength + 2),
                .25f,
                isAtUpperLine ? 30 : -30
            )
        );

    public static void CauseGoalKick(Game match, Team team) =>
        PlaceBall(
            match,
            match.OtherTeam(team),
            new(team.FieldSide.GoalDirectionX() * (PitchDimensions.HalfLength + 2), .25f, -30)
        );

    public static void CauseThrowIn(Game match, Team team, bool isAtUpperLine, float x = 20) =>
        PlaceBall(
            match,
            match.OtherTeam(team),
            new(x, .25f, (isAtUpperLine ? 1 : -1) * (PitchDimensions.HalfWidth + 2))
        );

    /// <summary>Causes a goal for the team: a normal one, or an own goal of the opponents.</summary>
    public static void CauseGoal(Game match, Team team, bool isOwnGoal = false) =>
        PlaceBall(
            match,
            isOwnGoal ? match.OtherTeam(team) : team,
            new(match.OtherTeam(team).FieldSide.GoalDirectionX() * (PitchDimensions.HalfLength + 1.5f), 1, 3)
        );

    /// <summary>Gives the ball to the team's striker near the goal, with only the goalkeeper ahead.</summary>
    public static void CauseScoringChance(Game match, Team team)
    {
        int end = match.OtherTeam(team).FieldSide.GoalDirectionX();
        foreach (var opponent in match.OtherTeam(team).Players)
        {
            if (opponent is { IsGoalkeeper: false } && opponent.Position.X * end > 40)
            {
                opponent.SetPosition(opponent.Position with { X = 40 * end }, true);
            }
        }
        var striker = team.GetPlayer(team.PlayerCount - 1)!;
        striker.StopAll(true);
        striker.SetPosition(new(end * (PitchDimensions.HalfLength - 24), 0, -9), true);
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

    static int GoalDirectionX(this FieldSide side) => side == FieldSide.Left ? -1 : 1;

    static void PlaceBall(Game match, Team touchedLast, Vector3 position)
    {
        var ball = Ball.Instance!;
        var player = touchedLast.GetPlayer(touchedLast.PlayerCount - 1)!;
        ball.Owner?.GiveBall(null);
        ball.UpdateOwnership(player, true);
        ball.UpdateOwnership(null, true);
        ball.Parent = null;
        ball.SetPosition(position, false);
    }
}
