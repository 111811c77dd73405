using Strikora.Menu;

namespace Strikora.Stage;

/// <summary>What the player owns and has achieved at one moment, as the menu knows it.</summary>
/// <param name="ClaimedAchievementProgress">
/// Sum over all achievements of the progress whose rewards have been claimed.
/// </param>
/// <param name="ClaimedQuests">Number of claimed quests of the day. It falls when a new day brings new quests.</param>
sealed record ProgressSnapshot(
    Belongings Belongings,
    int ClaimedAchievementProgress,
    int ClaimedQuests,
    int ClaimedRewardTrackSteps,
    int Stars,
    int PlayedSeasonGames
)
{
    static readonly GameModeType[] cups = [GameModeType.Copa, GameModeType.Euro, GameModeType.LOC];

    public int Coins => Belongings.Coins;

    /// <param name="last">
    /// The previous snapshot. Claimed achievements bring coins, so they are read from the disk again only if the coins have
    /// changed.
    /// </param>
    public static ProgressSnapshot Take(MainMenu menu, ProgressSnapshot? last)
    {
        var belongings = Belongings.FromCareer(
            menu.Progress.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics)!
        );
        var quests = menu.AchievementTracker.GetDailyQuestsProgress().Save;
        return new(
            belongings,
            ClaimedAchievementProgress: last?.Coins == belongings.Coins
                ? last.ClaimedAchievementProgress
                : ReadClaimedAchievementProgress(),
            ClaimedQuests: quests?.AvailableQuests.Count(quest => quest.IsClaimed) ?? 0,
            ClaimedRewardTrackSteps: quests?.AllRewards.Count(step => step.IsClaimed) ?? 0,
            Stars: cups.Sum(cup => menu.Progress.GetGameModeProgress<CupProgress>(cup)?.TotalStars ?? 0),
            PlayedSeasonGames: menu.Progress.SelectedSeasonTeamID == 0
                ? 0
                : menu.Progress.GetSeasonSchedule()?.AllGames.Count(game => game.WasPlayed) ?? 0
        );
    }

    static int ReadClaimedAchievementProgress()
    {
        var progress = new AchievementProgress();
        progress.LoadProgress(force: true);
        return Database.Achievements!.Achievements.Sum(one =>
            progress.GetProgressById(one.Id, out var item) ? item.ClaimedProgress : 0
        );
    }
}
