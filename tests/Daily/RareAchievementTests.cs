using Engine.Interface;
using Strikora.Menu;
using Strikora.Practice;

namespace Strikora.Tests.Daily;

/// <summary>Achievements outside a match that a player does not get by simply winning every mode.</summary>
public sealed class RareAchievementTests : IDisposable
{
    const int MostStars = 3;

    readonly GameDriver game = new();

    public RareAchievementTests()
    {
        SavedGames.FinishCareer();
        SavedGames.CountAchievements(AchievementCategoryType.General, steps: 0);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameModeType.Copa, Core.AchievementCopaMaxStarsId)]
    [InlineData(GameModeType.Euro, Core.AchievementEuroMaxStarsId)]
    [InlineData(GameModeType.LOC, Core.AchievementChampionsMaxStarsId)]
    public void Three_stars_at_every_level_are_all_the_stars_of_a_cup(GameModeType mode, int achievement)
    {
        SavedCompetitions.Cup(mode, SavedCompetitions.LongestNamedTeam(mode), [.. Enumerable.Repeat(MostStars, 20)]);
        game.OpenMenu();
        game.OpenTile(mode);
        Assert.Equal(1, Count(achievement));
    }

    [Fact]
    public void Three_stars_in_every_round_count_once_for_the_cycle()
    {
        SavedGames.PlayChallenges(roundsWon: 0, reward: 0);
        var challenges = new DailyChallengeProgress();
        challenges.LoadProgress(force: true);
        int[] rounds = [.. challenges.Save!.Cycle!.Items.Select(round => round.LevelId)];

        Array.ForEach(rounds, round => Win(GameType.DailyChallenge, round, stars: 2));
        Assert.Equal(0, Count(Core.AchievementDailyChallengeFullCycleId));

        Array.ForEach(rounds, round => Win(GameType.DailyChallenge, round, MostStars));
        Win(GameType.DailyChallenge, rounds[0], MostStars);
        Assert.Equal(1, Count(Core.AchievementDailyChallengeFullCycleId));
    }

    [Fact]
    public void A_Euro_level_that_is_won_again_counts_as_a_replay()
    {
        var cup = SavedCompetitions.Cup(GameModeType.Euro, SavedCompetitions.LongestNamedTeam(GameModeType.Euro), [2]);
        Win(GameType.Euro, cup.Save!.Items.First(item => item.NumStars > 0).LevelId, stars: 1);
        Assert.Equal(1, Count(Core.AchievementEuroReplayNodesId));
    }

    [Fact]
    public void A_tournament_of_nothing_but_wins_counts_when_its_popup_closes()
    {
        SavedCompetitions.Tournament(SavedCompetitions.LongestNamedTeam(GameModeType.Tournament), legsWon: 7);
        Preferences.SetInt(ModesUI.FinishedKey, Core.TypeTournament);
        Scenes.Load(Core.SceneMainMenu);
        game.Press("label_continue");
        game.Await(() => Count(Core.AchievementTournamentNoLossId) == 1);
    }

    [Fact]
    public void The_dice_and_the_match_length_count_when_they_are_pressed()
    {
        game.OpenMenu();
        game.Press("menu_quickmatch");
        game.Press("random");
        game.Press("label_continue");
        game.Until("pratcise_play");
        var length = World.Find<QuickMatchCustomization>()!.matchLengthText;
        game.Press(length.Parent!.Children.OfType<Pressable>().Last());

        Assert.Equal(1, Count(Core.AchievementQuickMatchUseRandomId));
        Assert.Equal(1, Count(Core.AchievementGeneralModifyMatchLengthId));
    }

    static void Win(GameType type, int level, int stars) =>
        new LevelOutcome(type, PratciseGame.FindNode(type, level)).CompleteProgress(win: true, stars, teamId: 0);

    static int Count(int achievement)
    {
        var saved = new AchievementProgress();
        saved.LoadProgress(force: true);
        return saved.GetProgressById(achievement, out var item) ? item.CurrentProgress : 0;
    }
}
