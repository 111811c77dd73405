namespace Strikora.Tests.Progression;

/// <summary>
/// Tests save files that can be decoded, but hold impossible values. The values listed here once emptied the menu or broke a
/// mode for good. The tool <c>stage nonsense</c> tries thousands more.
/// </summary>
public sealed class InvalidSaveTests : IDisposable
{
    readonly GameDriver game = new();

    public InvalidSaveTests() => SavedGames.WriteAllModesInProgress();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Files_saved_by_the_game_itself_are_always_valid()
    {
        RestartAndReadAllFiles();
        Assert.Empty(Directory.GetFiles(Device.DataFolder, "*.bad*"));
    }

    [Theory]
    [InlineData("careerProgress", "progress[3]", null)]
    [InlineData("dailyQuestsProgress", "progress", null)]
    [InlineData("dailyQuestsProgress", "rewardProgress", null)]
    [InlineData("dailyQuestsProgress", "progress[0].difficulty", 99999)]
    [InlineData("dailyChallengeProgress", "ladder.items", null)]
    [InlineData("dailyChallengeProgress", "cycle.items[1]", null)]
    [InlineData("locProgress", "version", 99999)]
    [InlineData("copaProgress", "nodes[2].levelId", 0)]
    [InlineData("euroProgress", "nodes[2].stars", int.MaxValue)]
    [InlineData("seasonProgress", "[4]", null)]
    [InlineData("seasonSchedule", "[5].homeTeamId", 0)]
    [InlineData("seasonScheduler", "slotToId[1]", -1)]
    [InlineData("tournamentProgress", "[2]", null)]
    [InlineData("achievementProgress", "progress[40].fCurrentProgress", float.NaN)]
    [InlineData("cosmeticsProgress", "[1]", null)]
    [InlineData("teamCustomizationProgress", "[5].lastName", null)]
    public void A_save_with_impossible_values_is_kept_aside_and_affects_no_other_save(
        string file,
        string memberPath,
        object? value
    )
    {
        string path = Path.Combine(Device.DataFolder, file + ".save");
        new SaveFileEditor(path).Change(memberPath, value);
        byte[] changed = File.ReadAllBytes(path);

        RestartAndReadAllFiles();
        Assert.Equal(path + ".bad", Assert.Single(Directory.GetFiles(Device.DataFolder, "*.bad*")));
        Assert.Equal(changed, File.ReadAllBytes(path + ".bad"));

        game.Restart();
        Assert.Single(Directory.GetFiles(Device.DataFolder, "*.bad*"));
    }

    void RestartAndReadAllFiles()
    {
        game.Restart();
        // The game reads these two files only when it needs them, so the test reads them here.
        new SeasonSchedule().LoadAll();
        CosmeticsProgress.Instance.LoadProgress(force: false);
    }
}
