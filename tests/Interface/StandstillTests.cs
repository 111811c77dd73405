using Engine.Interface;

namespace Strikora.Tests.Interface;

/// <summary>
/// Tests input while the window still shows the previous screen, because the next one isn't ready to be drawn.
/// </summary>
public class StandstillTests : ScreenTest
{
    [Fact]
    public void Nobody_presses_what_can_not_be_seen_yet()
    {
        var button = canvas.Main = Add(0, 0);
        var clicks = Clicks(button);
        Frames(2);
        Time.StandsStill = true;
        double now = Time.UnscaledNow;
        Click(20, 20);
        Strike(Key.Enter);

        // Keys and touches that are held until the next screen appears don't count either.
        player.Touch(new(20, 20));
        player.Press(Key.Enter);
        Frames();
        Assert.Equal(now, Time.UnscaledNow);
        Time.StandsStill = false;
        Frames();
        player.Lift();
        player.Release(Key.Enter);
        Frames(2);
        Assert.Equal(0, clicks());

        Click(20, 20);
        Strike(Key.Enter);
        Assert.Equal(2, clicks());
    }

    /// <summary>A player who knows the next screen may already move the focus there.</summary>
    [Fact]
    public void A_direction_counts_at_any_time()
    {
        canvas.Main = Add(0, 0);
        var next = Add(400, 0);
        Frames(2);
        Time.StandsStill = true;
        Strike(Key.Right);
        Time.StandsStill = false;
        Frames();
        Assert.Same(next, Stage.Main.Focus.On);
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadSelect)]
    [InlineData(Key.PadRight)]
    public void The_way_back_is_open_at_any_time(Key key)
    {
        canvas.Main = Add(0, 0);
        Frames();
        Time.StandsStill = true;
        player.Strike(key);
        Frames();
        Assert.True(Input.BackPressed);
    }
}
