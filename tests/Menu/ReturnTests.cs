using Strikora.Menu;

namespace Strikora.Tests.Menu;

/// <summary>What a game has left behind decides which screen the menu opens.</summary>
public class ReturnTests
{
    const int Club = 17;

    [Fact]
    public void The_end_of_the_basics_opens_six_modes()
    {
        using var game = new GameDriver();
        SavedGames.FinishCareer();
        Preferences.SetInt("finished", Core.TypePratcise);
        OpenUntil(game, "career_won");
        game.Press("label_continue");
        Assert.Equal(
            (0, 1, 1),
            (Preferences.GetInt("finished"), Preferences.GetInt("unlockCopa"), Preferences.GetInt("unlockSeason"))
        );
        Assert.Equal(
            (MenuContext.None, false),
            (game.Menu.CurrentContext, game.Menu.mainButtonsWindow!.BlockAnimation)
        );
    }

    [Theory]
    [InlineData(Core.TypeSeason, "trophy_13", "season_complete")]
    [InlineData(Core.TypeTournament, "trophy_14", "tournament_complete")]
    public void A_won_competition_shows_its_trophy_and_then_its_end(int code, string trophy, string end)
    {
        using var game = new GameDriver();
        BeginCompetitions();
        Preferences.SetInt("reward", code);
        Preferences.SetInt("finished", code);
        OpenUntil(game, "tap_continue");
        game.Tap();
        game.Until(trophy);
        game.Press("label_continue");
        game.Until(end);
        game.Press("label_continue");

        Assert.True(game.Menu.AnyTrophyNotSeen());
        Assert.False(game.Menu.BlockButtons);
        Assert.Equal((0, 0), (Preferences.GetInt("reward"), Preferences.GetInt("finished")));
    }

    [Fact]
    public void A_trophy_without_its_team_is_none()
    {
        using var game = new GameDriver();
        Preferences.SetInt("reward", Core.TypeSeason);
        Preferences.SetInt("finished", Core.TypeSeason);
        game.OpenMenu();
        Assert.False(game.Menu.AnyTrophyNotSeen());
        Assert.Equal(MenuContext.None, game.Menu.CurrentContext);
    }

    static void BeginCompetitions()
    {
        SavedGames.FinishCareer();
        int nation = Database.Teams.AllTeams.First(team => team.Type == TeamType.Nation).ID;
        NewSeason.Begin(Club);
        TournamentProgress.Begin(nation);
        GameData.SetInt(Core.SelectedSeasonTeamIDKey, Club);
        GameData.SetInt(Core.SelectedTournamentTeamIDKey, nation);
    }

    static void OpenUntil(GameDriver game, string text)
    {
        Scenes.Load(Core.SceneMainMenu);
        game.Until(text);
    }
}
