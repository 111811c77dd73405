using Strikora.Menu;
using Strikora.Progression;

namespace Strikora.Stage;

/// <summary>What the player has at one moment, as the menu knows it.</summary>
/// <param name="Achieved">Grows with every achievement that he claims.</param>
/// <param name="SeasonGames">How many games of the season have been played.</param>
sealed record Account(Belongings Belongings, int Achieved, int QuestClaims, int Stars, int SeasonGames)
{
    static readonly GameModeType[] cups = [GameModeType.Copa, GameModeType.Euro, GameModeType.LOC];

    public int Coins => Belongings.Coins;

    /// <param name="before">Spares reading the achievements from the disk while no coins move.</param>
    public static Account Of(MainMenu menu, Account? before)
    {
        var belongings = Belongings.Of(menu.Progress.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics)!);
        return new(
            belongings,
            Achieved: before?.Coins == belongings.Coins ? before.Achieved : ReadAchieved(),
            QuestClaims: CountClaims(menu.Tally.GetDailyQuestsProgress().Save),
            Stars: cups.Sum(cup => menu.Progress.GetGameModeProgress<CupProgress>(cup)?.TotalStars ?? 0),
            SeasonGames: menu.Progress.SelectedSeasonTeamID == 0
                ? 0
                : menu.Progress.GetSeasonSchedule()?.AllGames.Count(game => game.WasPlayed) ?? 0
        );
    }

    static int CountClaims(DailyQuestsProgressSave? quests) =>
        quests == null
            ? 0
            : quests.AvailableQuests.Count(quest => quest.IsClaimed) + quests.AllRewards.Count(step => step.IsClaimed);

    static int ReadAchieved()
    {
        var progress = new AchievementProgress();
        progress.LoadProgress(force: true);
        return Database.Achievements!.Achievements.Sum(one =>
            progress.GetProgressById(one.Id, out var item) ? item.ClaimedProgress : 0
        );
    }
}
