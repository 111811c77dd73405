using Engine.Interface;

namespace Strikora.Tests.Interface;

/// <summary>
/// Tests input while the window still shows the previous screen, because the next one isn't ready to be drawn.
/// </summary>
public class PendingScreenTests : ScreenTest
{
    [Fact]
    public void Presses_have_no_effect_on_a_screen_that_is_not_visible_yet()
    {
        var button = canvas.MainButton = Add(0, 0);
        var clicks = CountClicks(button);
        RunFrames(2);
        Time.IsFrozen = true;
        double now = Time.UnscaledNow;
        Click(20, 20);
        PressKey(Key.Enter);

        // Keys and touches that are held until the next screen appears don't count either.
        player.Touch(new(20, 20));
        player.Press(Key.Enter);
        RunFrames();
        Assert.Equal(now, Time.UnscaledNow);
        Time.IsFrozen = false;
        RunFrames();
        player.Lift();
        player.Release(Key.Enter);
        RunFrames(2);
        Assert.Equal(0, clicks());

        Click(20, 20);
        PressKey(Key.Enter);
        Assert.Equal(2, clicks());
    }

    /// <summary>A player who knows the next screen may already move the focus there.</summary>
    [Fact]
    public void Directions_already_move_the_focus_of_a_screen_that_is_not_visible_yet()
    {
        canvas.MainButton = Add(0, 0);
        var next = Add(400, 0);
        RunFrames(2);
        Time.IsFrozen = true;
        PressKey(Key.Right);
        Time.IsFrozen = false;
        RunFrames();
        Assert.Same(next, Stage.Main.Focus.Current);
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadSelect)]
    [InlineData(Key.PadEast)]
    public void The_back_keys_already_work_on_a_screen_that_is_not_visible_yet(Key key)
    {
        canvas.MainButton = Add(0, 0);
        RunFrames();
        Time.IsFrozen = true;
        player.PressAndRelease(key);
        RunFrames();
        Assert.True(Input.BackPressed);
    }
}
