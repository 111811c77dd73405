using Engine.Interface;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Tests.Competitions;

/// <summary>Tests a competition's screen when the player returns to it, because it stays loaded meanwhile.</summary>
public sealed class CompetitionReturnTests : IDisposable
{
    readonly GameDriver game = new();

    public CompetitionReturnTests()
    {
        SavedGames.WriteFinishedCareer();
        SavedCompetitions.WriteTournament(nation: 1, legsWon: 2);
        SavedCompetitions.WriteSeason(SavedCompetitions.FindTeamWithLongestName(GameModeType.Season), matchesPlayed: 2);
        SavedCompetitions.WriteCup(
            GameModeType.Euro,
            SavedCompetitions.FindTeamWithLongestName(GameModeType.Euro),
            [3, 3, 3, 3, 3, 3, 3, 3],
            matchesWon: 4
        );
        game.OpenMenu();
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameModeType.Tournament)]
    [InlineData(GameModeType.Euro)]
    public void A_loaded_competition_screen_follows_a_change_of_language(GameModeType mode)
    {
        Open(mode);
        game.Press("home");
        game.Press("settings");
        game.Press("next");
        game.Press("home");
        Open(mode);
        Assert.Contains("Viertelfinale", VisibleScreen.Texts);
        Assert.DoesNotContain("Quarter-final", VisibleScreen.Texts);
    }

    [Theory]
    [InlineData(GameModeType.Tournament)]
    [InlineData(GameModeType.Euro)]
    public void The_match_preview_keeps_its_settings_during_a_visit_to_the_shop(GameModeType mode)
    {
        Open(mode);
        game.Press("pratcise_play");
        if (mode == GameModeType.Euro)
        {
            // The first press on the match card selects it, the second starts it.
            game.Press("pratcise_play");
        }
        var match = game.Menu.MatchPreview!;
        game.Press((GameInfo.Instance.HomeTeamIsPc ? match.home : match.away).model.switchKitButton);
        game.Press("label_continue");
        string firstCity = match.qmCustomization.locationText.Text;
        foreach (
            var setting in new[]
            {
                match.qmCustomization.locationText,
                match.qmCustomization.weatherText,
                match.qmCustomization.matchLengthText,
            }
        )
        {
            game.Press(setting.Parent!.Children.OfType<Pressable>().Last());
        }
        Assert.Contains(
            Loc.Get(mode == GameModeType.Euro ? "city_rome" : "city_rio_de_janeiro"),
            new[] { firstCity, match.qmCustomization.locationText.Text }
        );
        var before = (match.home.model.CurrentKitType, match.away.model.CurrentKitType, match.qmCustomization.Settings);
        game.Press("plus");
        game.WaitFor("menu_shop");
        game.GoBack();
        game.WaitFor("settings_weather");
        Assert.Equal(
            before,
            (match.home.model.CurrentKitType, match.away.model.CurrentKitType, match.qmCustomization.Settings)
        );
        Assert.False(match.qmCustomization.gameModeArrowRight.Visible); // special modes are for quick matches
        game.GoBack();
        Assert.Null(VisibleScreen.FindButton("button_random"));
        game.GoBack();
        Assert.Null(game.Menu.MatchPreview);
        Assert.NotNull(VisibleScreen.FindButton("pratcise_play"));
    }

    [Fact]
    public void Back_leads_from_the_shop_to_the_team_hub_and_then_to_the_table()
    {
        Open(GameModeType.Tournament);
        game.GoBack();
        game.Press("plus");
        game.GoBack();
        Assert.False(game.Menu.selectTeamWindow.IsHidden);
        game.Press("home_team");
        var hub = game.Menu.GetModeByType<FixtureScreen>(GameModeType.Tournament)!.hub;
        Assert.False(hub.IsHidden);
        game.Press("plus");
        game.GoBack();
        Assert.False(hub.IsHidden);
        Assert.Equal(11, hub.Players.Count());
        Assert.Equal(11, ScreenSnapshot.Take().Elements.OfType<UserProfileDetailRow>().Count());
        game.GoBack();
        game.Press("label_continue");
        Assert.True(hub.IsHidden);
    }

    [Theory]
    [InlineData(GameModeType.Tournament, "menu_tournament", false)]
    [InlineData(GameModeType.Tournament, "menu_tournament", true)]
    [InlineData(GameModeType.Season, "menu_season", true)]
    [InlineData(GameModeType.QuickMatch, "menu_quickmatch", true)]
    public void Back_leads_home_from_a_mode_that_was_opened_on_the_home_screen(
        GameModeType mode,
        string card,
        bool afterMatch
    )
    {
        game.Press(card);
        if (afterMatch)
        {
            PlayMatch(mode);
        }
        LeaveMode();
        Assert.Equal(MenuContext.None, game.Menu.CurrentContext);
    }

    [Theory]
    [InlineData(GameModeType.Tournament, false)]
    [InlineData(GameModeType.Tournament, true)]
    [InlineData(GameModeType.Season, true)]
    [InlineData(GameModeType.Euro, true)]
    public void Back_leads_to_the_list_of_modes_from_a_mode_that_was_opened_there(GameModeType mode, bool afterMatch)
    {
        game.Press("menu_season"); // an earlier visit from the home screen makes no difference
        LeaveMode();
        game.OpenMode(mode);
        if (afterMatch)
        {
            PlayMatch(mode);
        }
        LeaveMode();
        Assert.Equal(MenuContext.Career, game.Menu.CurrentContext);
    }

    void PlayMatch(GameModeType mode)
    {
        if (mode is GameModeType.Season or GameModeType.Tournament)
        {
            game.Press("label_continue");
        }
        if (mode != GameModeType.QuickMatch)
        {
            game.Press("pratcise_play");
        }
        if (mode == GameModeType.Euro)
        {
            game.Press("pratcise_play");
        }
        game.StartPreviewedMatch();
        game.EndMatch(userGoals: 1, opponentGoals: 0);
        game.LeaveMatch();
        Assert.Equal(mode, game.Menu.CurrentGameMode);
    }

    void LeaveMode()
    {
        while (game.Menu.CurrentContext == MenuContext.GameMode)
        {
            game.GoBack();
        }
    }

    void Open(GameModeType mode)
    {
        game.OpenMode(mode);
        if (mode == GameModeType.Tournament)
        {
            game.Press("label_continue");
        }
    }
}
