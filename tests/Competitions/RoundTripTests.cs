using Engine.Interface;
using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Tests.Competitions;

/// <summary>A competition's screen stays loaded while the player is elsewhere in the menu.</summary>
public sealed class RoundTripTests : IDisposable
{
    readonly GameDriver game = new();

    public RoundTripTests()
    {
        SavedGames.FinishCareer();
        SavedCompetitions.Tournament(nation: 1, legsWon: 2);
        SavedCompetitions.Season(SavedCompetitions.LongestNamedTeam(GameModeType.Season), played: 2);
        SavedCompetitions.Cup(
            GameModeType.Euro,
            SavedCompetitions.LongestNamedTeam(GameModeType.Euro),
            [3, 3, 3, 3, 3, 3, 3, 3],
            matchesWon: 4
        );
        game.OpenMenu();
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(GameModeType.Tournament)]
    [InlineData(GameModeType.Euro)]
    public void It_speaks_the_language_chosen_meanwhile(GameModeType mode)
    {
        Open(mode);
        game.Press("home");
        game.Press("settings");
        game.Press("next");
        game.Press("home");
        Open(mode);
        Assert.Contains("Viertelfinale", Sight.Texts);
        Assert.DoesNotContain("Quarter-final", Sight.Texts);
    }

    [Theory]
    [InlineData(GameModeType.Tournament)]
    [InlineData(GameModeType.Euro)]
    public void The_preview_is_back_with_its_settings_after_a_visit_to_the_shop(GameModeType mode)
    {
        Open(mode);
        game.Press("pratcise_play");
        if (mode == GameModeType.Euro)
        {
            // The first press on the match card selects it, the second starts it.
            game.Press("pratcise_play");
        }
        var match = game.Menu.Preview!;
        game.Press((GameInfo.Instance.HomeTeamIsPc ? match.home : match.away).model.switchKitButton);
        game.Press("label_continue");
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
        var before = (match.home.model.CurrentKitType, match.away.model.CurrentKitType, match.qmCustomization.Settings);
        game.Press("plus");
        game.Until("menu_shop");
        game.Back();
        game.Until("settings_weather");
        Assert.Equal(
            before,
            (match.home.model.CurrentKitType, match.away.model.CurrentKitType, match.qmCustomization.Settings)
        );
        game.Back();
        game.Back();
        Assert.Null(game.Menu.Preview);
        Assert.NotNull(Sight.Button("pratcise_play"));
    }

    [Fact]
    public void The_shop_leads_back_to_the_team_hub_and_that_to_the_table()
    {
        Open(GameModeType.Tournament);
        game.Back();
        game.Press("home_team");
        var hub = game.Menu.GetModeByType<FixtureScreen>(GameModeType.Tournament)!.hub;
        Assert.False(hub.IsHidden);
        game.Press("plus");
        game.Back();
        Assert.False(hub.IsHidden);
        game.Back();
        game.Press("label_continue");
        Assert.True(hub.IsHidden);
    }

    [Theory]
    [InlineData(GameModeType.Tournament, "menu_tournament", false)]
    [InlineData(GameModeType.Tournament, "menu_tournament", true)]
    [InlineData(GameModeType.Season, "menu_season", true)]
    [InlineData(GameModeType.QuickMatch, "menu_quickmatch", true)]
    public void Back_leads_home_from_what_was_opened_there(GameModeType mode, string card, bool afterMatch)
    {
        game.Press(card);
        if (afterMatch)
        {
            PlayMatch(mode);
        }
        BackOut();
        Assert.Equal(MenuContext.None, game.Menu.CurrentContext);
    }

    [Theory]
    [InlineData(GameModeType.Tournament, false)]
    [InlineData(GameModeType.Tournament, true)]
    [InlineData(GameModeType.Season, true)]
    [InlineData(GameModeType.Euro, true)]
    public void Back_leads_to_the_modes_from_what_was_opened_there(GameModeType mode, bool afterMatch)
    {
        game.OpenTile(mode);
        if (afterMatch)
        {
            PlayMatch(mode);
        }
        BackOut();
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
        game.PlayPreview();
        game.EndMatch(mine: 1, theirs: 0);
        game.LeaveMatch();
        Assert.Equal(mode, game.Menu.CurrentGameMode);
    }

    void BackOut()
    {
        while (game.Menu.CurrentContext == MenuContext.GameMode)
        {
            game.Back();
        }
    }

    void Open(GameModeType mode)
    {
        game.OpenTile(mode);
        if (mode == GameModeType.Tournament)
        {
            game.Press("label_continue");
        }
    }
}
