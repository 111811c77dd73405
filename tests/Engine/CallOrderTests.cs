namespace Strikora.Tests.Engine;

public class CallOrderTests
{
    static readonly List<string> log = [];

    public CallOrderTests() => log.Clear();

    class CallLogger : Component
    {
        public string Name = "";

        protected override void OnWake() => log.Add($"{Name} wake");

        protected override void OnEnabled() => log.Add($"{Name} on");

        protected override void OnStart() => log.Add($"{Name} start");

        protected override void OnUpdate() => log.Add($"{Name} update");

        protected override void OnLateUpdate() => log.Add($"{Name} late");

        protected override void OnDisabled() => log.Add($"{Name} off");

        protected override void OnDestroyed() => log.Add($"{Name} end");
    }

    [Order(-10)]
    sealed class FirstUpdatedCallLogger : CallLogger;

    [Fact]
    public void A_scene_reports_that_it_is_done_after_its_objects_have_woken_and_started()
    {
        Scenes.Define(
            90,
            "two",
            scene =>
            {
                new SceneObject("a").Add(new CallLogger { Name = "a" });
                new SceneObject("b").Add(new FirstUpdatedCallLogger { Name = "b" });
            }
        );
        var load = Scenes.LoadAdditive(90);
        load.Completed += _ => log.Add("done");
        Assert.False(load.IsDone);
        World.RunFrame(.016f);
        Assert.Equal(
            [
                "a wake",
                "a on",
                "b wake",
                "b on",
                "a start",
                "b start",
                "done",
                "b update",
                "a update",
                "a late",
                "b late",
            ],
            log
        );
        log.Clear();
        Scenes.Unload(90);
        World.RunFrame(.016f);
        Assert.Equal(["a off", "a end", "b off", "b end"], log);
    }

    [Fact]
    public void A_delayed_scene_load_waits_at_ninety_percent_until_it_may_replace_the_old_scene()
    {
        Scenes.Define(91, "old", _ => new SceneObject("old").Add(new CallLogger { Name = "old" }));
        Scenes.Define(92, "new", _ => new SceneObject("new").Add(new CallLogger { Name = "new" }));
        Scenes.Load(91);
        World.RunFrame(.016f);
        var kept = new SceneObject("kept").Add(new CallLogger { Name = "kept" });
        kept.Object.KeepAcrossScenes();
        var load = Scenes.Load(92);
        load.AllowActivation = false;
        for (int i = 0; i < 3; i++)
        {
            World.RunFrame(.016f);
        }
        Assert.Equal((.9f, false, 91), (load.Progress, load.IsDone, Scenes.Active.Number));
        log.Clear();
        load.AllowActivation = true;
        World.RunFrame(.016f);
        Assert.Equal(["old off", "old end", "new wake", "new on", "new start"], log.Take(5));
        Assert.True(load.IsDone && !kept.IsDestroyed);
    }

    [Fact]
    public void A_new_coroutine_runs_at_once_to_its_first_wait_and_a_stopped_one_to_its_next()
    {
        var one = new SceneObject("one").Add<CallLogger>();
        log.Clear();
        IEnumerator<Wait> Steps()
        {
            log.Add("begin");
            yield return Wait.NextFrame;
            log.Add("next");
            one.StopCoroutines();
            log.Add("still here");
            yield return Wait.NextFrame;
            log.Add("never");
        }
        one.Run(Steps());
        log.Add("caller");
        one.Enabled = false;
        World.RunFrame(.016f);
        World.RunFrame(.016f);
        World.RunFrame(.016f);
        Assert.Equal(["begin", "caller", " off", "next", "still here"], log);
    }

    [Fact]
    public void A_destroyed_object_counts_as_null()
    {
        var one = new SceneObject("one").Add<CallLogger>();
        one.Object.Destroy();
        Assert.NotNull(one.IfAlive());
        World.RunFrame(.016f);
        Assert.Null(one.IfAlive());
        Assert.Null(World.Find<CallLogger>());
    }

    [Fact]
    public void Angles_stay_the_same_when_converted_to_a_rotation_and_back()
    {
        foreach (var angles in new Vector3[] { new(0, 90, 0), new(30, 200, 10), new(350, 5, 300) })
        {
            Assert.True((Maths.EulerAnglesOf(Maths.Rotation(angles)) - angles).Length() < .01f, angles.ToString());
        }
        Assert.True((Vector3.Transform(Vector3.UnitZ, Maths.Yaw(90)) - Vector3.UnitX).Length() < 1e-5f);
        Assert.True(
            (Vector3.Transform(Vector3.UnitZ, Maths.Look(new(1, 2, -3))) - Vector3.Normalize(new(1, 2, -3))).Length()
                < 1e-5f
        );
    }
}
