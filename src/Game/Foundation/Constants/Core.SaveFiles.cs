namespace Strikora.Foundation;

public static partial class Core
{
    public static string SeasonProgressSaveFile => PathInDataFolder("seasonProgress.save");
    public static string SeasonScheduleSaveFile => PathInDataFolder("seasonSchedule.save");
    public static string SeasonSchedulerSaveFile => PathInDataFolder("seasonScheduler.save");
    public static string SeasonTeamStatsSaveFile => PathInDataFolder("seasonTeamStats.save");
    public static string TournamentProgressSaveFile => PathInDataFolder("tournamentProgress.save");
    public static string TournamentTeamStatsSaveFile => PathInDataFolder("tournamentTeamStats.save");
    public static string CareerProgressSaveFile => PathInDataFolder("careerProgress.save");
    public static string DailyChallengeProgressSaveFile => PathInDataFolder("dailyChallengeProgress.save");
    public static string CopaProgressSaveFile => PathInDataFolder("copaProgress.save");
    public static string LoCProgressSaveFile => PathInDataFolder("locProgress.save");
    public static string EuroProgressSaveFile => PathInDataFolder("euroProgress.save");
    public static string AchievementProgressSaveFile => PathInDataFolder("achievementProgress.save");
    public static string TeamCustomizationProgressSaveFile => PathInDataFolder("teamCustomizationProgress.save");
    public static string TeamCustomizationProgressTeamsSaveFile =>
        PathInDataFolder("teamCustomizationProgressTeams.save");
    public static string DailyQuestsProgressSaveFile => PathInDataFolder("dailyQuestsProgress.save");
    public static string CosmeticsProgressSaveFile => PathInDataFolder("cosmeticsProgress.save");

    static string PathInDataFolder(string name) => Path.Combine(DataPath, name);
}
