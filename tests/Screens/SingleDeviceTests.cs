using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Tests.Screens;

public class SingleDeviceTests
{
    [Theory]
    [InlineData(InputDevice.Mouse)]
    [InlineData(InputDevice.Touch)]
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
    public void Hints_name_no_keys_to_players_who_use_their_fingers()
    {
        using var game = new GameDriver(InputDevice.Touch);
        game.OpenMenu();
        game.Press("help");
        Assert.True(VisibleScreen.Shows("help_controls"));
        Assert.False(VisibleScreen.Shows("help_full_screen"));
        Assert.DoesNotContain(ScreenSnapshot.Take().Texts, text => text.Element is KeyHint);

        game.OpenLevel(LevelNode.FindByPractice(6));
        game.WaitFor("tap_play");
        Assert.False(NamesKeys());
        game.WaitUntilInputAccepted();
        game.PressKey(Key.Left);
        Assert.True(NamesKeys());

        static bool NamesKeys() => VisibleScreen.Texts.Any(text => text.Contains("WASD"));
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
