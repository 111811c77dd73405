using Strikora.Menu;

namespace Strikora.Workshop;

partial class SavedGames
{
    public sealed record EditedPlayer(int PlayerId, string FirstName, string Surname, int JerseyNumber, int TeamId)
        : IEditedPlayer;

    public static void WriteEveryKindOfFile()
    {
        var career = new CareerProgress();
        career.Create();
        career.AddAndCompleteNode(1);
        foreach (CupProgress cup in new CupProgress[] { new CopaProgress(), new EuroProgress(), new LoCProgress() })
        {
            cup.Create();
            cup.SaveProgress();
        }
        var clubs = Database.Teams.GetTeamsByType(TeamType.Club, 0).ToArray();
        var nations = Database.Teams.GetTeamsByType(TeamType.Nation, 0).ToArray();
        var season = new SeasonProgress();
        var schedule = new SeasonSchedule();
        var tournament = new TournamentProgress();
        season.Create(10, clubs, clubs[0].ID);
        season.SaveProgress();
        season.SaveStats();
        schedule.CreateNew(10, clubs, 1, clubs[0].ID);
        schedule.SaveAll();
        tournament.Create(16, nations, nations[0].ID);
        tournament.ContinueProgress(0, nations[0].ID, 2, 1, false, 0);
        tournament.SaveStats();
        var challenges = new DailyChallengeProgress();
        challenges.Create().SetName("Ada");
        challenges.StartNewCycle(false, 0);
        challenges.CreateLadder(0);
        challenges.SaveProgress(true);
        new DailyQuestsProgress().Create();
        var achievements = new AchievementProgress();
        achievements.Create();
        achievements.SaveProgress();
        CosmeticsProgress.Instance.SetCosmetic(Database.Shop.AllCosmetics[0]);
        TeamCustomizationProgress.Instance.SetPlayer(5, new EditedPlayer(5, "Ada", "Lane", 9, 17));
        TeamCustomizationProgress.Instance.SaveProgress();
        Currency.Instance.UpdateByValue(1500);
        GameData.ApplyChanges();
    }

    /// <summary>Writes saves in which all modes are open, and a competition or cycle is in progress in each.</summary>
    public static void WriteAllModesInProgress()
    {
        WriteFinishedCareer();
        SavedCompetitions.WriteSeason(club: 17, matchesPlayed: 4);
        SavedCompetitions.WriteTournament(
            SavedCompetitions.FindTeamWithLongestName(GameModeType.Tournament),
            legsWon: 3
        );
        foreach (var cup in new[] { GameModeType.Copa, GameModeType.Euro, GameModeType.LOC })
        {
            SavedCompetitions.WriteCup(
                cup,
                SavedCompetitions.FindTeamWithLongestName(cup),
                stars: [3, 2, 3, 3, 2, 3, 3, 3],
                matchesWon: 2
            );
        }
        WriteChallenges(roundsWon: 2, reward: 1);
        WriteCompletedQuests(count: 2, claimedTrackSteps: 1);
        WriteAchievementCounts(AchievementCategoryType.QuickMatch, count: 1);
        CosmeticsProgress.Instance.SetCosmetic(Database.Shop.AllCosmetics[0]);
        TeamCustomizationProgress.Instance.SetPlayer(5, new EditedPlayer(5, "Ada", "Lane", 9, 17));
        TeamCustomizationProgress.Instance.SaveProgress();
        Preferences.Save();
        GameData.ApplyChanges();
    }
}
