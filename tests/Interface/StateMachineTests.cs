using Engine.Interface;

namespace Strikora.Tests.Interface;

public class StateMachineTests : ScreenTest
{
    readonly List<string> log = [];
    readonly StateMachine machine;
    float shownFraction;

    /// <summary>Builds the states of a popup: hidden, appearing (0.25 s), shown and disappearing (0.2 s).</summary>
    public StateMachineTests()
    {
        machine = screen.Add<StateMachine>(m =>
        {
            var show = m.AddTrigger("show");
            var hide = m.AddTrigger("hide");
            m.AddState("hidden");
            m.AddState("show", .25f, at => shownFraction = at)
                .AddEvent(.5f, () => log.Add("half"))
                .AddEvent(1, () => log.Add("shown"))
                .Exited = () => log.Add("left");
            m.AddState("up");
            m.AddState("hide", .2f, at => shownFraction = 1 - at).AddEvent(1, () => log.Add("gone"));
            m.AddTransitionFromAny("show", show);
            m.AddTransitionAtEnd("show", "up");
            m.AddTransition("show", "hide", hide);
            m.AddTransition("up", "hide", hide);
            m.AddTransitionAtEnd("hide", "hidden");
        });
    }

    [Theory]
    [InlineData(.25f, 1)]
    [InlineData(1 / 240f, 60)]
    [InlineData(.09f, 3)]
    public void Every_callback_of_a_state_is_called_once_at_any_frame_rate(float frameSeconds, int frames)
    {
        machine.Set("show");
        Time.Scale = 2.5f; // a frame counts as 0.1 seconds at most, so the frame of 0.25 seconds needs a faster clock
        machine.Speed = 1 / 2.5f * Math.Max(1, frameSeconds / .1f);
        for (int i = 0; i < frames + 3; i++)
        {
            World.RunFrame(frameSeconds);
        }
        Assert.Equal(["half", "shown", "left"], log);
        Assert.True(machine.Is("up"));
        Assert.Equal(1, shownFraction);
    }

    [Fact]
    public void A_state_that_was_left_calls_no_more_callbacks()
    {
        machine.Set("show");
        RunFrames(4);
        machine.Set("hide");
        RunFrames(20);
        Assert.Equal(["left", "gone"], log);
        Assert.True(machine.Is("hidden"));
    }

    [Fact]
    public void A_trigger_stays_set_until_it_is_used_or_reset_and_may_restart_the_present_state()
    {
        machine.Set("hide");
        RunFrames(3);
        Assert.True(machine.Is("hidden"));
        machine.Set("show");
        RunFrames(2);
        Assert.True(machine.Is("hide")); // the trigger was still set
        machine.Set("hide");
        machine.Reset("hide");
        machine.Set("show");
        RunFrames(30);
        Assert.True(machine.Is("up"));
        log.Clear();
        machine.Set("show");
        RunFrames(30);
        Assert.Equal(["half", "shown", "left"], log);
    }

    [Fact]
    public void A_state_machine_runs_behind_a_hidden_canvas_and_on_scaled_or_unscaled_time()
    {
        canvas.Shown = false;
        Time.Scale = 0;
        machine.Set("show");
        RunFrames(30);
        Assert.Empty(log);
        machine.UsesUnscaledTime = true;
        RunFrames(30);
        Assert.Equal(["half", "shown", "left"], log);
        machine.Enabled = false;
        machine.Set("hide");
        RunFrames(30);
        Assert.True(machine.Is("up"));
        machine.Reset("hide");
        machine.Enabled = true;
        machine.Play("show", .6f);
        RunFrames(30);
        Assert.Equal(["half", "shown", "left", "shown", "left"], log);
    }

    [Fact]
    public void A_callback_may_change_the_state_or_destroy_the_object()
    {
        var other = new SceneObject("other").Add<StateMachine>(m =>
        {
            m.AddState("a", .1f).AddEvent(.2f, () => m.Play("b")).AddEvent(.3f, () => log.Add("too late"));
            m.AddState("b", .1f).AddEvent(.5f, () => m.Object.DestroyNow()).AddEvent(.6f, () => log.Add("too late"));
        });
        RunFrames(20);
        Assert.Empty(log);
        Assert.True(other.IsDestroyed);
    }
}
