namespace Strikora.Tests.Screens;

public class ButtonTests
{
    [Theory]
    [InlineData(InputMeans.Pointer)]
    [InlineData(InputMeans.Keys)]
    [InlineData(InputMeans.Gamepad)]
    public void One_means_alone_leads_from_the_title_through_a_quick_match_and_home(InputMeans means)
    {
        using var game = new GameDriver(means);
        SavedGames.FinishCareer();
        game.Start();
        game.Press("settings");
        game.Until("menu_settings");
        game.Back();
        game.Press("menu_quickmatch");
        game.Press("label_continue");
        game.Press("pratcise_play");
        game.KickOff();

        game.Pause();
        Assert.True(game.Match.IsPaused);
        game.Press("label_continue");
        Assert.False(game.Match.IsPaused);

        game.EndMatch(mine: 1, theirs: 0);
        game.Press("label_continue");
        game.AwaitMenu();
        game.Press("home");
        game.Until("label_career");
        Assert.Equal(means, Input.Means);
    }

    [Fact]
    public void A_wait_gives_up_and_says_what_shows_instead()
    {
        using var game = new GameDriver();
        game.OpenMenu();
        var failure = Assert.Throws<DriverException>(() => game.Press("No such button", limit: 1));
        Assert.Contains("\"Career\"", failure.Message, StringComparison.Ordinal);
    }
}
