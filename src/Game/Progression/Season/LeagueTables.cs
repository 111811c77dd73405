namespace Strikora.Progression;

/// <summary>Enters match results into a league table.</summary>
public static class LeagueTables
{
    /// <summary>False when one of the teams plays elsewhere.</summary>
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

    /// <summary>Two computer teams play it.</summary>
    public static void AutoPlayGame(this ILeagueTable table, SeasonScheduleGame game)
    {
        game.AutoPlay();
        table.ApplyGameResult(game, false);
    }
}
