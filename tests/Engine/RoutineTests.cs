namespace Strikora.Tests.Engine;

public class RoutineTests
{
    sealed class Actor : Component;

    readonly Actor actor;
    readonly List<int> ended = [];
    bool open;

    public RoutineTests() => actor = new SceneObject("actor").Add<Actor>();

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.Frame(.02f);
        }
    }

    IEnumerator<Wait> Once(Wait wait)
    {
        yield return wait;
        ended.Add((int)Time.Frame);
    }

    static IEnumerator<Wait> Through(params Wait[] waits)
    {
        foreach (var wait in waits)
        {
            yield return wait;
        }
    }

    public static TheoryData<string, int> Waits =>
        new()
        {
            { "frame", 1 },
            { "frame end", 1 },
            { "no seconds", 1 },
            { "seconds", 3 }, // 0.05 s at 0.02 s a frame
            { "seconds at half speed", 5 },
            { "real seconds in a pause", 3 },
            { "condition", 4 },
            { "while", 4 },
            { "routine", 2 },
            { "routine already over", 1 },
        };

    [Theory, MemberData(nameof(Waits))]
    public void Every_wait_ends_in_its_frame(string what, int frame)
    {
        if (what.EndsWith("half speed", StringComparison.Ordinal))
        {
            Time.Scale = .5f;
        }
        if (what.EndsWith("pause", StringComparison.Ordinal))
        {
            Time.Scale = 0;
        }
        actor.Run(
            Once(
                what switch
                {
                    "frame" => Wait.Frame,
                    "frame end" => Wait.FrameEnd,
                    "no seconds" => Wait.Seconds(0),
                    "seconds" or "seconds at half speed" => Wait.Seconds(.05f),
                    "real seconds in a pause" => Wait.RealSeconds(.05f),
                    "condition" => Wait.Until(() => open),
                    "while" => Wait.While(() => !open),
                    "routine" => Wait.For(actor.Run(Through(Wait.Frame, Wait.Frame))),
                    _ => Wait.For(actor.Run(Through())),
                }
            )
        );
        Frames(3);
        open = true;
        Frames(5);
        Assert.Equal([frame], ended);
    }

    [Fact]
    public void A_long_frame_ends_after_its_picture()
    {
        int endedBefore = -1;
        void Look() => endedBefore = ended.Count;
        actor.Run(Once(Wait.FrameEnd));
        World.Draw += Look;
        World.Frame(.1f);
        World.Draw -= Look;
        Assert.Equal((0, 1), (endedBefore, ended.Count));
    }

    [Fact]
    public void The_outer_routine_goes_on_in_the_frame_in_which_the_inner_one_ends()
    {
        IEnumerator<Wait> Outer()
        {
            yield return Wait.For(actor.Run(Through(Wait.Frame)));
            yield return Wait.For(actor.Run(Through(Wait.Frame)));
            ended.Add((int)Time.Frame);
        }
        actor.Run(Outer());
        Frames(5);
        Assert.Equal([2], ended);
    }

    [Theory]
    [InlineData("component off", true)]
    [InlineData("object off", false)]
    [InlineData("parent off", false)]
    [InlineData("object destroyed", false)]
    [InlineData("component destroyed", false)]
    [InlineData("stopped", false)]
    public void A_routine_ends_with_its_object_but_not_with_a_disabled_component(string what, bool goesOn)
    {
        var parent = new SceneObject("parent");
        actor.Transform.SetParent(parent.Transform);
        var routine = actor.Run(Once(Wait.Seconds(.05f)));
        Frames(1);
        switch (what)
        {
            case "component off":
                actor.Enabled = false;
                break;
            case "object off":
                actor.Object.SetActive(false);
                actor.Object.SetActive(true);
                break;
            case "parent off":
                parent.SetActive(false);
                break;
            case "object destroyed":
                actor.Object.Destroy();
                break;
            case "component destroyed":
                actor.Object.Destroy(actor);
                break;
            case "stopped":
                routine.Stop();
                break;
        }
        Frames(5);
        Assert.Equal(goesOn, ended.Count == 1);
        Assert.True(routine.Done);
    }

    [Fact]
    public void Work_on_another_thread_is_waited_for_without_holding_the_game()
    {
        var gate = new ManualResetEventSlim();
        actor.Run(Once(Wait.For(Task.Run(gate.Wait))));
        Frames(5);
        Assert.Empty(ended);
        gate.Set();
        BackgroundWork.EndsAtOnce = true;
        Frames(1);
        BackgroundWork.EndsAtOnce = false;
        Assert.Single(ended);
    }

    [Fact]
    public void A_forgiven_fault_costs_one_turn_and_nobody_elses()
    {
        var faults = new List<string>();
        World.Forgives = fault =>
        {
            faults.Add(fault.Message);
            return true;
        };
        try
        {
            IEnumerator<Wait> Failing()
            {
                yield return Wait.Frame;
                throw new InvalidOperationException("routine");
            }
            var failed = actor.Run(Failing());
            var clumsy = new SceneObject("clumsy").Add<Clumsy>();
            actor.Run(Once(Wait.Frame));
            Frames(2);
            Assert.Equal(["start", "update", "routine", "update"], faults);
            Assert.True(failed.Done && ended.Count == 1 && !clumsy.IsDestroyed);
        }
        finally
        {
            World.Forgives = null;
        }
        Assert.Throws<InvalidOperationException>(() => Frames(1));
    }

    [Theory]
    [InlineData("at once")]
    [InlineData("after a wait")]
    [InlineData("in a condition")]
    public void Whoever_waits_for_a_failed_routine_stops_and_releases_its_locks(string when)
    {
        bool locked = false;
        bool wentOn = false;

        IEnumerator<Wait> Failing()
        {
            if (when != "at once")
            {
                yield return when == "after a wait" ? Wait.Frame : Wait.Until(() => throw new IOException());
            }
            throw new IOException();
        }

        IEnumerator<Wait> Locking()
        {
            locked = true;
            try
            {
                yield return Wait.For(actor.Run(Failing()));
                wentOn = true;
            }
            finally
            {
                locked = false;
            }
        }

        int faults = CountFaults(() =>
        {
            var outermost = actor.Run(Once(Wait.For(actor.Run(Locking()))));
            Frames(3);
            Assert.True(outermost is { Done: true, Failed: true });
        });

        Assert.Equal((1, false, false), (faults, locked, wentOn));
        Assert.Empty(ended);
    }

    [Fact]
    public void A_listener_that_throws_does_not_stop_the_later_ones()
    {
        int heard = 0;
        Action listeners = () => throw new IOException();
        listeners += () => heard++;
        World.Animate += listeners;
        try
        {
            Assert.Equal(60, CountFaults(() => Frames(60)));
        }
        finally
        {
            World.Animate -= listeners;
        }
        Assert.Equal(60, heard);
    }

    /// <summary>Runs an action, ignores the exceptions that these tests throw, and returns their number.</summary>
    static int CountFaults(Action play)
    {
        int faults = 0;
        World.Forgives = fault => fault is IOException && ++faults > 0;
        try
        {
            play();
        }
        finally
        {
            World.Forgives = null;
        }
        return faults;
    }

    sealed class Clumsy : Component
    {
        protected override void OnStart() => throw new InvalidOperationException("start");

        protected override void OnUpdate() => throw new InvalidOperationException("update");
    }
}
