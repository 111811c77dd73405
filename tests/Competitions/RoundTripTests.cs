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

    void Open(GameModeType mode)
    {
        game.OpenTile(mode);
        if (mode == GameModeType.Tournament)
        {
            game.Press("label_continue");
        }
    }
}
