namespace Strikora.Tests.Engine;

public class SceneTests : IDisposable
{
    const int FirstSceneNumber = 900;
    const int SecondSceneNumber = 901;
    const int SlowSceneNumber = 902;
    const int BrokenSceneNumber = 903;

    public SceneTests()
    {
        Scenes.Define(FirstSceneNumber, "first", _ => new SceneObject("first"));
        Scenes.Define(SecondSceneNumber, "second", _ => new SceneObject("second"));
        Scenes.Define(SlowSceneNumber, "slow", BuildSlowly);
        Scenes.Define(BrokenSceneNumber, "broken", FailToBuild);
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

    static IEnumerable<int> LoadedSceneNumbers => Scenes.Loaded.Select(s => s.Number);

    [Fact]
    public void A_long_load_makes_progress_each_frame_and_wakes_no_object_before_its_end()
    {
        var load = Scenes.Load(SlowSceneNumber);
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
        Scenes.Load(SlowSceneNumber);
        Scenes.LoadAdditive(FirstSceneNumber);
        RunFrames(10);
        Assert.Equal([SlowSceneNumber, FirstSceneNumber], LoadedSceneNumbers);
    }

    [Fact]
    public void A_delayed_load_is_cancelled_when_another_scene_is_loaded()
    {
        var held = Scenes.Load(FirstSceneNumber);
        held.AllowActivation = false;
        RunFrames(2);
        Scenes.Load(SecondSceneNumber);
        RunFrames(2);
        Assert.Equal([SecondSceneNumber], LoadedSceneNumbers);
        Assert.True(held is { IsDone: true, Error: OperationCanceledException });
    }

    [Fact]
    public void If_a_scene_cannot_be_built_the_old_one_stays()
    {
        World.ExceptionHandler = _ => true;
        Scenes.Load(FirstSceneNumber);
        RunFrames(2);
        var load = Scenes.Load(BrokenSceneNumber);
        RunFrames(3);
        Assert.Equal([FirstSceneNumber], LoadedSceneNumbers);
        Assert.True(load is { IsDone: true, Error: InvalidDataException });
    }

    [Fact]
    public void No_operation_completes_inside_the_call_that_began_it()
    {
        Scenes.Load(FirstSceneNumber);
        Scenes.LoadAdditive(SecondSceneNumber);
        RunFrames(2);
        foreach (
            var begin in new Func<Operation>[]
            {
                () => Scenes.Unload(SecondSceneNumber),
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
            BackgroundWork.FinishesInNextFrame = true;
            RunFrames(1);
            BackgroundWork.FinishesInNextFrame = false;
            Assert.True(operation.IsDone && heard);
        }
        Assert.Equal([FirstSceneNumber], LoadedSceneNumbers);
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
