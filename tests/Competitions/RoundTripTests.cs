using Strikora.Menu;

namespace Strikora.Tests.Competitions;

/// <summary>A competition's screen stays loaded while the player is elsewhere in the menu.</summary>
public sealed class RoundTripTests : IDisposable
{
    readonly GameDriver game = new();

    public RoundTripTests()
    {
        SavedGames.FinishCareer();
        SavedCompetitions.Tournament(nation: 1, legsWon: 2);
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
    public void The_preview_is_back_after_a_visit_to_the_shop(GameModeType mode)
    {
        Open(mode);
        game.Press("pratcise_play");
        if (mode == GameModeType.Euro)
        {
            // The card's own button first selects it, then plays it.
            game.Press("pratcise_play");
        }
        game.Press("label_continue");
        game.Press("plus");
        game.Until("menu_shop");
        game.Back();
        game.Until("settings_weather");
        game.Back();
        game.Back();
        Assert.Null(game.Menu.Preview);
        Assert.NotNull(Sight.Button("pratcise_play"));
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
