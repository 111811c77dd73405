namespace Strikora.Foundation;

public static partial class Core
{
    public static string SeasonProgressSaveFile => InDataFolder("seasonProgress.save");
    public static string SeasonScheduleSaveFile => InDataFolder("seasonSchedule.save");
    public static string SeasonSchedulerSaveFile => InDataFolder("seasonScheduler.save");
    public static string SeasonTeamStatsSaveFile => InDataFolder("seasonTeamStats.save");
    public static string TournamentProgressSaveFile => InDataFolder("tournamentProgress.save");
    public static string TournamentTeamStatsSaveFile => InDataFolder("tournamentTeamStats.save");
    public static string CareerProgressSaveFile => InDataFolder("careerProgress.save");
    public static string DailyChallengeProgressSaveFile => InDataFolder("dailyChallengeProgress.save");
    public static string CopaProgressSaveFile => InDataFolder("copaProgress.save");
    public static string LoCProgressSaveFile => InDataFolder("locProgress.save");
    public static string EuroProgressSaveFile => InDataFolder("euroProgress.save");
    public static string AchievementProgressSaveFile => InDataFolder("achievementProgress.save");
    public static string TeamCustomizationProgressSaveFile => InDataFolder("teamCustomizationProgress.save");
    public static string TeamCustomizationProgressTeamsSaveFile => InDataFolder("teamCustomizationProgressTeams.save");
    public static string DailyQuestsProgressSaveFile => InDataFolder("dailyQuestsProgress.save");
    public static string CosmeticsProgressSaveFile => InDataFolder("cosmeticsProgress.save");

    static string InDataFolder(string name) => Path.Combine(DataPath, name);
}
