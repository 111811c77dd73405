namespace Strikora.Tests.Engine;

public class CoroutineTests
{
    sealed class Actor : Component;

    readonly Actor actor;
    readonly List<int> endFrames = [];
    bool isOpen;

    public CoroutineTests() => actor = new SceneObject("actor").Add<Actor>();

    static void RunFrames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.RunFrame(.02f);
        }
    }

    IEnumerator<Wait> WaitOnce(Wait wait)
    {
        yield return wait;
        endFrames.Add((int)Time.Frame);
    }

    static IEnumerator<Wait> WaitForEach(params Wait[] waits)
    {
        foreach (var wait in waits)
        {
            yield return wait;
        }
    }

    public static TheoryData<string, int> WaitsAndExpectedFrames =>
        new()
        {
            { "frame", 1 },
            { "frame end", 1 },
            { "no seconds", 1 },
            { "seconds", 3 }, // 0.05 seconds take three frames of 0.02 seconds
            { "seconds at half speed", 5 },
            { "real seconds in a pause", 3 },
            { "condition", 4 },
            { "while", 4 },
            { "routine", 2 },
            { "routine already over", 1 },
        };

    [Theory, MemberData(nameof(WaitsAndExpectedFrames))]
    public void Every_kind_of_wait_ends_in_the_expected_frame(string waitKind, int expectedFrame)
    {
        if (waitKind.EndsWith("half speed", StringComparison.Ordinal))
        {
            Time.Scale = .5f;
        }
        if (waitKind.EndsWith("pause", StringComparison.Ordinal))
        {
            Time.Scale = 0;
        }
        actor.Run(
            WaitOnce(
                waitKind switch
                {
                    "frame" => Wait.NextFrame,
                    "frame end" => Wait.FrameEnd,
                    "no seconds" => Wait.Seconds(0),
                    "seconds" or "seconds at half speed" => Wait.Seconds(.05f),
                    "real seconds in a pause" => Wait.RealSeconds(.05f),
                    "condition" => Wait.Until(() => isOpen),
                    "while" => Wait.While(() => !isOpen),
                    "routine" => Wait.For(actor.Run(WaitForEach(Wait.NextFrame, Wait.NextFrame))),
                    _ => Wait.For(actor.Run(WaitForEach())),
                }
            )
        );
        RunFrames(3);
        isOpen = true;
        RunFrames(5);
        Assert.Equal([expectedFrame], endFrames);
    }

    [Fact]
    public void A_wait_for_the_end_of_a_long_frame_ends_after_the_frame_was_drawn()
    {
        int endedBefore = -1;
        void Look() => endedBefore = endFrames.Count;
        actor.Run(WaitOnce(Wait.FrameEnd));
        World.Draw += Look;
        World.RunFrame(.1f);
        World.Draw -= Look;
        Assert.Equal((0, 1), (endedBefore, endFrames.Count));
    }

    [Fact]
    public void The_outer_coroutine_goes_on_in_the_frame_in_which_the_inner_one_ends()
    {
        IEnumerator<Wait> Outer()
        {
            yield return Wait.For(actor.Run(WaitForEach(Wait.NextFrame)));
            yield return Wait.For(actor.Run(WaitForEach(Wait.NextFrame)));
            endFrames.Add((int)Time.Frame);
        }
        actor.Run(Outer());
        RunFrames(5);
        Assert.Equal([2], endFrames);
    }

    [Theory]
    [InlineData("component off", true)]
    [InlineData("object off", false)]
    [InlineData("parent off", false)]
    [InlineData("object destroyed", false)]
    [InlineData("component destroyed", false)]
    [InlineData("stopped", false)]
    public void Deactivating_an_object_ends_its_coroutines_but_disabling_a_component_does_not(string what, bool goesOn)
    {
        var parent = new SceneObject("parent");
        actor.Transform.SetParent(parent.Transform);
        var routine = actor.Run(WaitOnce(Wait.Seconds(.05f)));
        RunFrames(1);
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
        RunFrames(5);
        Assert.Equal(goesOn, endFrames.Count == 1);
        Assert.True(routine.IsDone);
    }

    [Fact]
    public void Waiting_for_work_on_another_thread_does_not_block_the_game()
    {
        var gate = new ManualResetEventSlim();
        actor.Run(WaitOnce(Wait.For(Task.Run(gate.Wait))));
        RunFrames(5);
        Assert.Empty(endFrames);
        gate.Set();
        BackgroundWork.FinishesInNextFrame = true;
        RunFrames(1);
        BackgroundWork.FinishesInNextFrame = false;
        Assert.Single(endFrames);
    }

    [Fact]
    public void A_handled_exception_ends_only_the_call_that_has_thrown_it()
    {
        var faults = new List<string>();
        World.ExceptionHandler = fault =>
        {
            faults.Add(fault.Message);
            return true;
        };
        try
        {
            IEnumerator<Wait> Failing()
            {
                yield return Wait.NextFrame;
                throw new InvalidOperationException("routine");
            }
            var failed = actor.Run(Failing());
            var clumsy = new SceneObject("clumsy").Add<ThrowingComponent>();
            actor.Run(WaitOnce(Wait.NextFrame));
            RunFrames(2);
            Assert.Equal(["start", "update", "routine", "update"], faults);
            Assert.True(failed.IsDone && endFrames.Count == 1 && !clumsy.IsDestroyed);
        }
        finally
        {
            World.ExceptionHandler = null;
        }
        Assert.Throws<InvalidOperationException>(() => RunFrames(1));
    }

    [Theory]
    [InlineData("at once")]
    [InlineData("after a wait")]
    [InlineData("in a condition")]
    public void A_coroutine_that_waits_for_a_failed_one_stops_and_releases_its_locks(string when)
    {
        bool locked = false;
        bool wentOn = false;

        IEnumerator<Wait> Failing()
        {
            if (when != "at once")
            {
                yield return when == "after a wait" ? Wait.NextFrame : Wait.Until(() => throw new IOException());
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

        int faults = CountExceptions(() =>
        {
            var outermost = actor.Run(WaitOnce(Wait.For(actor.Run(Locking()))));
            RunFrames(3);
            Assert.True(outermost is { IsDone: true, HasFailed: true });
        });

        Assert.Equal((1, false, false), (faults, locked, wentOn));
        Assert.Empty(endFrames);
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
            Assert.Equal(60, CountExceptions(() => RunFrames(60)));
        }
        finally
        {
            World.Animate -= listeners;
        }
        Assert.Equal(60, heard);
    }

    /// <summary>Runs an action, ignores the exceptions that these tests throw, and returns their number.</summary>
    static int CountExceptions(Action play)
    {
        int faults = 0;
        World.ExceptionHandler = fault => fault is IOException && ++faults > 0;
        try
        {
            play();
        }
        finally
        {
            World.ExceptionHandler = null;
        }
        return faults;
    }

    sealed class ThrowingComponent : Component
    {
        protected override void OnStart() => throw new InvalidOperationException("start");

        protected override void OnUpdate() => throw new InvalidOperationException("update");
    }
}
