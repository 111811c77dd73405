namespace Strikora.Tests.Engine;

public class SceneTests : IDisposable
{
    const int First = 900;
    const int Second = 901;
    const int Slow = 902;
    const int Broken = 903;

    public SceneTests()
    {
        Scenes.Define(First, "first", _ => new SceneObject("first"));
        Scenes.Define(Second, "second", _ => new SceneObject("second"));
        Scenes.Define(Slow, "slow", Slowly);
        Scenes.Define(Broken, "broken", Fail);
    }

    public void Dispose() => World.Forgives = null;

    static void Fail(Scene scene) => throw new InvalidDataException("no such stadium");

    static IEnumerator<Wait> Slowly(Scene scene)
    {
        for (int i = 0; i < 5; i++)
        {
            new SceneObject($"part {i}");
            yield return Wait.Frame;
        }
    }

    static void Frames(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.Frame(1 / 60f);
        }
    }

    static IEnumerable<int> Loaded => Scenes.Loaded.Select(s => s.Number);

    [Fact]
    public void A_long_load_moves_on_frame_by_frame_and_wakes_nobody_before_its_end()
    {
        var load = Scenes.Load(Slow);
        float last = 0;
        for (int i = 0; i < 5; i++)
        {
            Frames(1);
            Assert.InRange(load.Progress, last + .001f, .9f);
            Assert.Empty(Scenes.Loaded);
            last = load.Progress;
        }
        Frames(1);
        Assert.True(load.Done && Scenes.Active.Objects.Count == 5);
    }

    [Fact]
    public void What_is_asked_for_after_a_new_scene_comes_after_it_and_stays()
    {
        Scenes.Load(Slow);
        Scenes.LoadAdditive(First);
        Frames(10);
        Assert.Equal([Slow, First], Loaded);
    }

    [Fact]
    public void A_scene_that_came_too_late_ends_its_load_without_coming()
    {
        var held = Scenes.Load(First);
        held.AllowActivation = false;
        Frames(2);
        Scenes.Load(Second);
        Frames(2);
        Assert.Equal([Second], Loaded);
        Assert.True(held is { Done: true, Error: OperationCanceledException });
    }

    [Fact]
    public void A_scene_that_can_not_be_built_leaves_the_game_where_it_was()
    {
        World.Forgives = _ => true;
        Scenes.Load(First);
        Frames(2);
        var load = Scenes.Load(Broken);
        Frames(3);
        Assert.Equal([First], Loaded);
        Assert.True(load is { Done: true, Error: InvalidDataException });
    }

    [Fact]
    public void Nobody_hears_of_an_end_inside_the_call_that_began_it()
    {
        Scenes.Load(First);
        Scenes.LoadAdditive(Second);
        Frames(2);
        foreach (
            var begin in new Func<Operation>[]
            {
                () => Scenes.Unload(Second),
                Scenes.ReleaseUnused,
                () => Scenes.Unload(12345),
                Assets.Prepare,
            }
        )
        {
            bool heard = false;
            var operation = begin();
            operation.Completed += _ => heard = true;
            Assert.False(operation.Done || heard);
            BackgroundWork.EndsAtOnce = true;
            Frames(1);
            BackgroundWork.EndsAtOnce = false;
            Assert.True(operation.Done && heard);
        }
        Assert.Equal([First], Loaded);
    }

    [Fact]
    public void Whoever_is_called_for_while_the_world_ends_does_not_outlive_it()
    {
        new SceneObject("last").Add<LastWords>();
        World.Clear();
        Assert.Empty(World.FindAll<LastWords>());
        Assert.Null(World.Find<LastWords>());
    }

    sealed class LastWords : Component
    {
        bool said;

        protected override void OnDestroyed()
        {
            if (!said)
            {
                new SceneObject("echo").Add(new LastWords { said = true });
            }
        }
    }
}
