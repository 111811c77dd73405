namespace Strikora.Tests.Engine;

public class SceneTests : IDisposable
{
    const int FirstScene = 900;
    const int SecondScene = 901;
    const int SlowScene = 902;
    const int BrokenScene = 903;

    public SceneTests()
    {
        Scenes.Define(FirstScene, "first", _ => new SceneObject("first"));
        Scenes.Define(SecondScene, "second", _ => new SceneObject("second"));
        Scenes.Define(SlowScene, "slow", BuildSlowly);
        Scenes.Define(BrokenScene, "broken", FailToBuild);
    }

    public void Dispose() => World.ExceptionHandler = null;

    static void FailToBuild(Scene scene) => throw new InvalidDataException("no such stadium");

    static IEnumerator<Wait> BuildSlowly(Scene scene)
    {
        for (int i = 0; i < 5; i++)
        {
            new SceneObject($"part {i}");
            yield return Wait.NextFrame;
        }
    }

    static void RunFrames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.RunFrame(1 / 60f);
        }
    }

    static IEnumerable<int> LoadedScenes => Scenes.Loaded.Select(s => s.Number);

    [Fact]
    public void A_long_load_makes_progress_each_frame_and_wakes_no_object_before_its_end()
    {
        var load = Scenes.Load(SlowScene);
        float last = 0;
        for (int i = 0; i < 5; i++)
        {
            RunFrames(1);
            Assert.InRange(load.Progress, last + .001f, .9f);
            Assert.Empty(Scenes.Loaded);
            last = load.Progress;
        }
        RunFrames(1);
        Assert.True(load.IsDone && Scenes.Active.Objects.Count == 5);
    }

    [Fact]
    public void A_scene_added_after_a_new_scene_was_requested_loads_after_it_and_stays()
    {
        Scenes.Load(SlowScene);
        Scenes.LoadAdditive(FirstScene);
        RunFrames(10);
        Assert.Equal([SlowScene, FirstScene], LoadedScenes);
    }

    [Fact]
    public void A_delayed_load_is_cancelled_when_another_scene_is_loaded()
    {
        var held = Scenes.Load(FirstScene);
        held.AllowActivation = false;
        RunFrames(2);
        Scenes.Load(SecondScene);
        RunFrames(2);
        Assert.Equal([SecondScene], LoadedScenes);
        Assert.True(held is { IsDone: true, Error: OperationCanceledException });
    }

    [Fact]
    public void If_a_scene_cannot_be_built_the_old_one_stays()
    {
        World.ExceptionHandler = _ => true;
        Scenes.Load(FirstScene);
        RunFrames(2);
        var load = Scenes.Load(BrokenScene);
        RunFrames(3);
        Assert.Equal([FirstScene], LoadedScenes);
        Assert.True(load is { IsDone: true, Error: InvalidDataException });
    }

    [Fact]
    public void No_operation_completes_inside_the_call_that_began_it()
    {
        Scenes.Load(FirstScene);
        Scenes.LoadAdditive(SecondScene);
        RunFrames(2);
        foreach (
            var begin in new Func<Operation>[]
            {
                () => Scenes.Unload(SecondScene),
                Scenes.ReleaseUnused,
                () => Scenes.Unload(12345),
                Assets.Prepare,
            }
        )
        {
            bool heard = false;
            var operation = begin();
            operation.Completed += _ => heard = true;
            Assert.False(operation.IsDone || heard);
            BackgroundWork.FinishesNextFrame = true;
            RunFrames(1);
            BackgroundWork.FinishesNextFrame = false;
            Assert.True(operation.IsDone && heard);
        }
        Assert.Equal([FirstScene], LoadedScenes);
    }

    [Fact]
    public void Objects_created_while_the_world_is_cleared_are_destroyed_too()
    {
        new SceneObject("last").Add<CreatesCopyWhenDestroyed>();
        World.Clear();
        Assert.Empty(World.FindAll<CreatesCopyWhenDestroyed>());
        Assert.Null(World.Find<CreatesCopyWhenDestroyed>());
    }

    sealed class CreatesCopyWhenDestroyed : Component
    {
        bool isCopy;

        protected override void OnDestroyed()
        {
            if (!isCopy)
            {
                new SceneObject("echo").Add(new CreatesCopyWhenDestroyed { isCopy = true });
            }
        }
    }
}
