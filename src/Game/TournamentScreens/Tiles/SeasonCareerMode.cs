namespace Strikora.TournamentScreens;

/// <summary>The season's tile, which shows the number of the next matchday.</summary>
public sealed class SeasonCareerMode : CompetitionCareerMode
{
    protected override string BottomText =>
        Menu.Progress.GetSeasonProgress() is not { } table || Menu.Progress.GetSeasonSchedule() is not { } schedule ? ""
        : schedule.SeasonEnded ? Loc.Get("label_completed")
        : $"{Loc.Get("career_match_1").Split(' ')[0]} {table.GetWeek(TeamId)}";
}
