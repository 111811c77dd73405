namespace Strikora.Tests.Engine;

/// <summary>The same random seed and the same input give the same game, and a frame allocates almost no memory.</summary>
public class DeterminismTests
{
    const int SceneNumber = 910;
    const int FramesPerMinute = 60 * 60;

    readonly ScriptedInput player = new();

    /// <summary>Pushes its ball in the stick's direction in every frame, and kicks it at random moments.</summary>
    sealed class Kicker : Component
    {
        public RigidBody Ball = null!;

        protected override void OnStart() => Run(KickAtRandom());

        IEnumerator<Wait> KickAtRandom()
        {
            while (true)
            {
                yield return Wait.Seconds(GameRandom.Range(.3f, 2));
                Ball.Velocity += new Vector3(
                    GameRandom.Range(-9f, 9),
                    GameRandom.Range(2f, 12),
                    GameRandom.Range(-9f, 9)
                );
            }
        }

        protected override void OnUpdate() =>
            Ball.Velocity += new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical")) * Time.Delta * 5;
    }

    static void BuildScene(Scene scene)
    {
        AddBox(new(0, -1, 0), new(40, 2, 40));
        AddBox(new(20, 5, 0), new(1, 12, 40));
        AddBox(new(-20, 5, 0), new(1, 12, 40));
        AddBox(new(0, 5, 20), new(40, 12, 1));
        AddBox(new(0, 5, -20), new(40, 12, 1));
        for (int i = 0; i < 20; i++)
        {
            var ball = new SceneObject("ball");
            ball.Transform.Position = new(i % 5 * 3 - 6, 2 + i, i / 5 * 3 - 6);
            ball.Add<SphereCollider>();
            var body = ball.Add<RigidBody>();
            ball.Add(new Kicker { Ball = body });
        }
    }

    static void AddBox(Vector3 place, Vector3 size)
    {
        var box = new SceneObject("wall");
        box.Transform.Position = place;
        box.Add(new BoxCollider { Size = size });
    }

    void StartScene(int seed)
    {
        World.Clear();
        Time.Reset();
        Input.Reset();
        Input.Source = player;
        player.ReleaseAll();
        GameRandom.Seed(seed);
        Scenes.Define(SceneNumber, "sameness", BuildScene);
        Scenes.Load(SceneNumber);
    }

    List<Vector3> PlayMinute(int seed, float push)
    {
        StartScene(seed);
        for (int i = 0; i < FramesPerMinute; i++)
        {
            if (i % 100 == 0)
            {
                player.TiltStick(push * Maths.Sin(i), push);
            }
            World.RunFrame(1 / 60f);
        }
        return [.. World.FindAll<Kicker>().Select(k => k.Transform.Position)];
    }

    [Fact]
    public void A_minute_played_twice_ends_the_same_to_the_last_bit()
    {
        var first = PlayMinute(seed: 4, push: 1);
        Assert.Equal(20, first.Count);
        Assert.Equal(first, PlayMinute(4, 1));
        Assert.NotEqual(first, PlayMinute(5, 1));
        Assert.NotEqual(first, PlayMinute(4, 0));
    }

    [Fact]
    public void Frames_allocate_almost_no_memory()
    {
        StartScene(1);
        player.Touch(new(100, 100));
        player.Press(Key.J);
        for (int i = 0; i < FramesPerMinute / 4; i++)
        {
            World.RunFrame(1 / 60f);
        }
        const int frames = 600;
        long least = long.MaxValue;
        // The runtime may still be compiling code, which takes memory, so only the round with the least memory is checked.
        for (int round = 0; round < 3; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < frames; i++)
            {
                World.RunFrame(1 / 60f);
            }
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        // The physics solver itself allocates a small object every few hundred frames.
        Assert.InRange(least, 0, 2 * frames);
    }
}
