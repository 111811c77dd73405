namespace Strikora.Progression;

/// <summary>Enters match results into a league table.</summary>
public static class LeagueTableExtensions
{
    /// <summary>Enters a result into the table. Returns false if one of the teams isn't in it.</summary>
    public static bool ApplyGameResult(this ILeagueTable table, SeasonScheduleGame game, bool sort)
    {
        if (table.GetTeamById(game.HomeTeamId) is not { } home || table.GetTeamById(game.AwayTeamId) is not { } away)
        {
            return false;
        }
        home.ApplyGame(game);
        away.ApplyGame(game);
        if (sort)
        {
            table.Sort();
        }
        return true;
    }

    /// <summary>Simulates a match and enters its result.</summary>
    public static void AutoPlayGame(this ILeagueTable table, SeasonScheduleGame game)
    {
        game.AutoPlay();
        table.ApplyGameResult(game, sort: false);
    }
}
