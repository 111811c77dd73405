namespace Strikora.Menu;

/// <summary>
/// The stage that a team has reached in its season or tournament, as text, and how many matches it has won, drawn and
/// lost.
/// </summary>
public sealed record TeamRecord(string Stage, int Wins, int Draws, int Losses)
{
    public static TeamRecord InSeason(SeasonProgress table, SeasonSchedule schedule, int teamId)
    {
        string stage = schedule.SeasonEnded
            ? Loc.Get("label_completed")
            : Loc.GetFormatted("match_num", table.GetWeek(teamId));
        var row = table.GetTeamById(teamId);
        return new(stage, row?.NumWins ?? 0, row?.NumDraws ?? 0, row?.NumLoses ?? 0);
    }

    public static TeamRecord InTournament(TournamentProgress tournament, int teamId)
    {
        int next = tournament.GetStage(teamId, cannotBePlayed: true);
        int[] margins =
        [
            .. from stage in Enumerable.Range(0, StageNames.FinalStage + 1)
            let tie = tournament.GetMatch(stage, teamId, cannotBePlayed: false)
            where tie != null
            from leg in new[] { tie.FirstGame, tie.SecondGame }
            where leg != null
            select (leg.HomeGoals - leg.AwayGoals) * (tie.HomeTeamId == teamId ? 1 : -1),
        ];
        return new(
            next >= 0 ? StageNames.Of(next) : Loc.Get("label_completed"),
            Wins: margins.Count(margin => margin > 0),
            Draws: margins.Count(margin => margin == 0),
            Losses: margins.Count(margin => margin < 0)
        );
    }
}
