namespace Strikora.Tests.Engine;

/// <summary>
/// Which triggers report which colliders, and when. Each case runs in a new world and lists all reports that its action
/// causes.
/// </summary>
public class TriggerTests : IDisposable
{
    static readonly List<string> log = [];

    public TriggerTests()
    {
        Physics.Gravity = default;
        log.Clear();
    }

    public void Dispose() => Physics.Gravity = new(0, -9.81f, 0);

    sealed class Ear : Component, ITriggerListener
    {
        public void OnTriggerEnter(Collider own, Collider other) => log.Add($"{own.Object} enter {other.Object}");

        public void OnTriggerExit(Collider own, Collider other) => log.Add($"{own.Object} exit {other.Object}");
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.Frame(Time.FixedStep);
        }
    }

    static SceneObject Zone(string name, Vector3 at, Vector3 size)
    {
        var zone = new SceneObject(name);
        zone.Transform.Position = at;
        zone.Add(new BoxCollider { Size = size, IsTrigger = true });
        zone.Add<Ear>();
        return zone;
    }

    /// <summary>Adds a body with a solid sphere and, on a child object, a wider trigger.</summary>
    static SceneObject Ball(Vector3 at)
    {
        var ball = new SceneObject("ball");
        ball.Transform.Position = at;
        ball.Add(new RigidBody { Continuous = true });
        ball.Add(new SphereCollider { Radius = .25f });
        new SceneObject("reach", ball.Transform).Add(new SphereCollider { Radius = 1.2f, IsTrigger = true });
        return ball;
    }

    static SceneObject Runner(Vector3 at)
    {
        var runner = new SceneObject("runner");
        runner.Transform.Position = at;
        runner.Add(new RigidBody { IsKinematic = true });
        runner.Add<CapsuleCollider>();
        return runner;
    }

    static readonly Vector3 Far = new(30, 0, 0);

    static readonly Dictionary<
        string,
        (
            Action<SceneObject, SceneObject, SceneObject> Before,
            Action<SceneObject, SceneObject, SceneObject> Act,
            string Expected
        )
    > rows = new()
    {
        ["put inside"] = (Nothing, (z, b, r) => b.Transform.Position = default, "zone enter ball, zone enter reach"),
        ["put through within one frame"] = (
            Nothing,
            (z, b, r) =>
            {
                b.Transform.Position = default;
                b.Transform.Position = Far;
            },
            ""
        ),
        ["put outside"] = (BallIn, (z, b, r) => b.Transform.Position = Far, "zone exit ball, zone exit reach"),
        ["held"] = (BallIn, (z, b, r) => b.Get<RigidBody>()!.IsKinematic = true, ""),
        ["held, then freed"] = (Held, (z, b, r) => b.Get<RigidBody>()!.IsKinematic = false, ""),
        ["put to sleep"] = (BallIn, (z, b, r) => b.Get<RigidBody>()!.Sleep(), ""),
        ["hung on a runner's foot where it is"] = (BallIn, (z, b, r) => b.Transform.SetParent(r.Transform), ""),
        ["carried in"] = (
            Carried,
            (z, b, r) => r.Transform.Position = new(0, 0, -1),
            "zone enter ball, zone enter reach, zone enter runner"
        ),
        ["carried out"] = (
            CarriedIn,
            (z, b, r) => r.Transform.Position = Far,
            "zone exit ball, zone exit reach, zone exit runner"
        ),
        ["collider off"] = (BallIn, (z, b, r) => b.Get<SphereCollider>()!.Enabled = false, ""),
        ["collider off and on"] = (
            BallSolidOff,
            (z, b, r) => b.Get<SphereCollider>()!.Enabled = true,
            "zone enter ball"
        ),
        ["object off"] = (BallIn, (z, b, r) => b.SetActive(false), ""),
        ["zone off"] = (BallIn, (z, b, r) => z.SetActive(false), ""),
        ["zone off and on"] = (ZoneOff, (z, b, r) => z.SetActive(true), "zone enter ball, zone enter reach"),
        ["destroyed"] = (BallIn, (z, b, r) => b.Destroy(), ""),
        ["zone moved over a resting runner"] = (
            Nothing,
            (z, b, r) => z.Transform.Position = r.Transform.Position,
            "zone enter runner"
        ),
        ["zone resized around what it holds"] = (BallIn, (z, b, r) => z.Get<BoxCollider>()!.Size = new(5, 4, 6), ""),
        ["zone shrunk to nothing"] = (BallIn, (z, b, r) => z.Get<BoxCollider>()!.Size = new(4, 4, 0), ""),
        ["zone hung on the runner it meets"] = (
            Nothing,
            (z, b, r) =>
            {
                z.Transform.SetParent(r.Transform);
                z.Transform.LocalPosition = default;
            },
            ""
        ),
        ["another zone and a wall"] = (
            Nothing,
            (z, b, r) =>
            {
                Zone("second", default, Vector3.One);
                new SceneObject("wall").Add<BoxCollider>();
            },
            ""
        ),
        ["layers that don't meet"] = (
            Nothing,
            (z, b, r) =>
            {
                b.Layer = 30;
                b.Transform.Position = default;
            },
            "zone enter reach"
        ),
    };

    public static TheoryData<string> Rows => [.. rows.Keys];

    static void Nothing(SceneObject zone, SceneObject ball, SceneObject runner) { }

    static void BallIn(SceneObject zone, SceneObject ball, SceneObject runner) => ball.Transform.Position = default;

    static void Held(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        BallIn(zone, ball, runner);
        Steps(2);
        ball.Get<RigidBody>()!.IsKinematic = true;
    }

    static void BallSolidOff(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        BallIn(zone, ball, runner);
        Steps(2);
        ball.Get<SphereCollider>()!.Enabled = false;
    }

    static void ZoneOff(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        BallIn(zone, ball, runner);
        Steps(2);
        zone.SetActive(false);
    }

    static void Carried(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        ball.Get<RigidBody>()!.IsKinematic = true;
        ball.Transform.SetParent(runner.Transform);
        ball.Transform.LocalPosition = new(0, 0, 1);
    }

    static void CarriedIn(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        Carried(zone, ball, runner);
        runner.Transform.Position = new(0, 0, -1);
    }

    [Theory, MemberData(nameof(Rows))]
    public void Reports(string name)
    {
        Physics.SetLayersCollide(0, 30, false);
        var (before, act, expected) = rows[name];
        var zone = Zone("zone", default, new(4));
        var ball = Ball(new(-30, 0, 0));
        var runner = Runner(new(0, 0, 30));
        Steps(2);
        before(zone, ball, runner);
        Steps(3);
        log.Clear();
        act(zone, ball, runner);
        Steps(3);
        Assert.Equal(expected, string.Join(", ", log));
    }

    [Theory, InlineData(40), InlineData(75)]
    public void A_fast_ball_meets_the_keeper_first_and_a_thin_line_exactly_once(float speed)
    {
        for (int i = 0; i < 40; i++)
        {
            World.Clear();
            log.Clear();
            var line = Zone("line", new(10, 0, 0), new(.3f, 8, 22));
            var keeper = Zone("keeper", new(9.3f, 0, 0), new(.8f, 3, 3));
            var ball = Ball(new(i * .025f, 0, 0));
            ball.Transform.Children[0].Object.SetActive(false);
            ball.Get<RigidBody>()!.Velocity = new(speed, 0, 0);
            Steps(40);
            Assert.Equal("keeper enter ball", log[0]);
            Assert.Equal(
                ["line enter ball", "line exit ball"],
                log.Where(l => l.StartsWith("line", StringComparison.Ordinal))
            );
        }
    }

    sealed class Catcher : Component, ITriggerListener
    {
        public void OnTriggerEnter(Collider own, Collider other) => other.Body!.Transform.Position = Far;
    }

    [Fact]
    public void What_a_listener_has_moved_away_is_not_reported_to_those_behind_him()
    {
        Zone("line", new(10, 0, 0), new(.3f, 8, 22));
        Zone("keeper", new(9.6f, 0, 0), new(.2f, 3, 3)).Add<Catcher>();
        Ball(new(9.2f, 0, 0)).Get<RigidBody>()!.Velocity = new(75, 0, 0);
        Steps(3);
        Assert.DoesNotContain("line enter ball", log);
    }
}
