using Engine.Interface;

namespace Strikora.Tests.Interface;

public class StateMachineTests : ScreenTest
{
    readonly List<string> log = [];
    readonly StateMachine machine;
    float seen;

    /// <summary>Builds the states of a popup: hidden, appearing (0.25 s), shown and disappearing (0.2 s).</summary>
    public StateMachineTests()
    {
        machine = screen.Add<StateMachine>(m =>
        {
            var show = m.Trigger("show");
            var hide = m.Trigger("hide");
            m.State("hidden");
            m.State("show", .25f, at => seen = at)
                .Call(.5f, () => log.Add("half"))
                .Call(1, () => log.Add("shown"))
                .Left = () => log.Add("left");
            m.State("up");
            m.State("hide", .2f, at => seen = 1 - at).Call(1, () => log.Add("gone"));
            m.FromAny("show", show);
            m.End("show", "up");
            m.Go("show", "hide", hide);
            m.Go("up", "hide", hide);
            m.End("hide", "hidden");
        });
    }

    [Theory]
    [InlineData(.25f, 1)]
    [InlineData(1 / 240f, 60)]
    [InlineData(.09f, 3)]
    public void Every_call_of_a_pass_comes_once_however_long_the_frames(float seconds, int frames)
    {
        machine.Set("show");
        Time.Scale = 2.5f; // a frame never counts for more than 0.1 s
        machine.Speed = 1 / 2.5f * Math.Max(1, seconds / .1f);
        for (int i = 0; i < frames + 3; i++)
        {
            World.Frame(seconds);
        }
        Assert.Equal(["half", "shown", "left"], log);
        Assert.True(machine.Is("up"));
        Assert.Equal(1, seen);
    }

    [Fact]
    public void A_state_that_was_left_calls_nothing_more()
    {
        machine.Set("show");
        Frames(4);
        machine.Set("hide");
        Frames(20);
        Assert.Equal(["left", "gone"], log);
        Assert.True(machine.Is("hidden"));
    }

    [Fact]
    public void A_trigger_waits_until_it_is_used_or_taken_back_and_may_repeat_a_state()
    {
        machine.Set("hide");
        Frames(3);
        Assert.True(machine.Is("hidden"));
        machine.Set("show");
        Frames(2);
        Assert.True(machine.Is("hide")); // the trigger was still set
        machine.Set("hide");
        machine.Reset("hide");
        machine.Set("show");
        Frames(30);
        Assert.True(machine.Is("up"));
        log.Clear();
        machine.Set("show");
        Frames(30);
        Assert.Equal(["half", "shown", "left"], log);
    }

    [Fact]
    public void It_runs_behind_a_hidden_canvas_and_on_the_time_it_was_given()
    {
        canvas.Shown = false;
        Time.Scale = 0;
        machine.Set("show");
        Frames(30);
        Assert.Empty(log);
        machine.Unscaled = true;
        Frames(30);
        Assert.Equal(["half", "shown", "left"], log);
        machine.Enabled = false;
        machine.Set("hide");
        Frames(30);
        Assert.True(machine.Is("up"));
        machine.Reset("hide");
        machine.Enabled = true;
        machine.Play("show", .6f);
        Frames(30);
        Assert.Equal(["half", "shown", "left", "shown", "left"], log);
    }

    [Fact]
    public void Who_is_called_may_choose_another_state_or_end_everything()
    {
        var other = new SceneObject("other").Add<StateMachine>(m =>
        {
            m.State("a", .1f).Call(.2f, () => m.Play("b")).Call(.3f, () => log.Add("too late"));
            m.State("b", .1f).Call(.5f, () => m.Object.DestroyNow()).Call(.6f, () => log.Add("too late"));
        });
        Frames(20);
        Assert.Empty(log);
        Assert.True(other.IsDestroyed);
    }
}
