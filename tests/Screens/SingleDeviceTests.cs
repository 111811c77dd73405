namespace Strikora.Tests.Screens;

public class SingleDeviceTests
{
    [Theory]
    [InlineData(InputDevice.Pointer)]
    [InlineData(InputDevice.Keys)]
    [InlineData(InputDevice.Gamepad)]
    public void Each_input_device_alone_can_play_a_quick_match_and_return_home(InputDevice device)
    {
        using var game = new GameDriver(device);
        SavedGames.WriteFinishedCareer();
        game.Start();
        game.Press("settings");
        game.WaitFor("menu_settings");
        game.GoBack();
        game.Press("menu_quickmatch");
        game.Press("label_continue");
        game.Press("pratcise_play");
        game.KickOff();

        game.Pause();
        Assert.True(game.Match.IsPaused);
        game.Press("label_continue");
        Assert.False(game.Match.IsPaused);

        game.EndMatch(userGoals: 1, opponentGoals: 0);
        game.Press("label_continue");
        game.WaitForMenu();
        game.Press("home");
        game.WaitFor("label_career");
        Assert.Equal(device, Input.LastUsedDevice);
    }

    [Fact]
    public void A_failed_wait_reports_what_is_on_the_screen()
    {
        using var game = new GameDriver();
        game.OpenMenu();
        var failure = Assert.Throws<DriverException>(() => game.Press("No such button", timeoutSeconds: 1));
        Assert.Contains("\"Career\"", failure.Message, StringComparison.Ordinal);
    }
}
