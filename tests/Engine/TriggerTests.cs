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

    sealed class TriggerLogger : Component, ITriggerListener
    {
        public void OnTriggerEnter(Collider own, Collider other) => log.Add($"{own.Object} enter {other.Object}");

        public void OnTriggerExit(Collider own, Collider other) => log.Add($"{own.Object} exit {other.Object}");
    }

    static void RunPhysicsSteps(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.RunFrame(Time.FixedStepSeconds);
        }
    }

    static SceneObject AddZone(string name, Vector3 at, Vector3 size)
    {
        var zone = new SceneObject(name);
        zone.Transform.Position = at;
        zone.Add(new BoxCollider { Size = size, IsTrigger = true });
        zone.Add<TriggerLogger>();
        return zone;
    }

    /// <summary>Adds a body with a solid sphere and, on a child object, a wider trigger.</summary>
    static SceneObject AddBall(Vector3 at)
    {
        var ball = new SceneObject("ball");
        ball.Transform.Position = at;
        ball.Add(new RigidBody { UsesContinuousDetection = true });
        ball.Add(new SphereCollider { Radius = .25f });
        new SceneObject("reach", ball.Transform).Add(new SphereCollider { Radius = 1.2f, IsTrigger = true });
        return ball;
    }

    static SceneObject AddRunner(Vector3 at)
    {
        var runner = new SceneObject("runner");
        runner.Transform.Position = at;
        runner.Add(new RigidBody { IsKinematic = true });
        runner.Add<CapsuleCollider>();
        return runner;
    }

    static readonly Vector3 FarAway = new(30, 0, 0);

    static readonly Dictionary<
        string,
        (
            Action<SceneObject, SceneObject, SceneObject> Before,
            Action<SceneObject, SceneObject, SceneObject> Act,
            string Expected
        )
    > cases = new()
    {
        ["put inside"] = (DoNothing, (z, b, r) => b.Transform.Position = default, "zone enter ball, zone enter reach"),
        ["put through within one frame"] = (
            DoNothing,
            (z, b, r) =>
            {
                b.Transform.Position = default;
                b.Transform.Position = FarAway;
            },
            ""
        ),
        ["put outside"] = (
            PutBallInZone,
            (z, b, r) => b.Transform.Position = FarAway,
            "zone exit ball, zone exit reach"
        ),
        ["held"] = (PutBallInZone, (z, b, r) => b.Get<RigidBody>()!.IsKinematic = true, ""),
        ["held, then freed"] = (HoldBallInZone, (z, b, r) => b.Get<RigidBody>()!.IsKinematic = false, ""),
        ["put to sleep"] = (PutBallInZone, (z, b, r) => b.Get<RigidBody>()!.Sleep(), ""),
        ["hung on a runner's foot where it is"] = (PutBallInZone, (z, b, r) => b.Transform.SetParent(r.Transform), ""),
        ["carried in"] = (
            AttachBallToRunner,
            (z, b, r) => r.Transform.Position = new(0, 0, -1),
            "zone enter ball, zone enter reach, zone enter runner"
        ),
        ["carried out"] = (
            CarryBallIntoZone,
            (z, b, r) => r.Transform.Position = FarAway,
            "zone exit ball, zone exit reach, zone exit runner"
        ),
        ["collider off"] = (PutBallInZone, (z, b, r) => b.Get<SphereCollider>()!.Enabled = false, ""),
        ["collider off and on"] = (
            DisableBallCollider,
            (z, b, r) => b.Get<SphereCollider>()!.Enabled = true,
            "zone enter ball"
        ),
        ["object off"] = (PutBallInZone, (z, b, r) => b.SetActive(false), ""),
        ["zone off"] = (PutBallInZone, (z, b, r) => z.SetActive(false), ""),
        ["zone off and on"] = (DisableZone, (z, b, r) => z.SetActive(true), "zone enter ball, zone enter reach"),
        ["destroyed"] = (PutBallInZone, (z, b, r) => b.Destroy(), ""),
        ["zone moved over a resting runner"] = (
            DoNothing,
            (z, b, r) => z.Transform.Position = r.Transform.Position,
            "zone enter runner"
        ),
        ["zone resized around what it holds"] = (
            PutBallInZone,
            (z, b, r) => z.Get<BoxCollider>()!.Size = new(5, 4, 6),
            ""
        ),
        ["zone shrunk to nothing"] = (PutBallInZone, (z, b, r) => z.Get<BoxCollider>()!.Size = new(4, 4, 0), ""),
        ["zone hung on the runner it meets"] = (
            DoNothing,
            (z, b, r) =>
            {
                z.Transform.SetParent(r.Transform);
                z.Transform.LocalPosition = default;
            },
            ""
        ),
        ["another zone and a wall"] = (
            DoNothing,
            (z, b, r) =>
            {
                AddZone("second", default, Vector3.One);
                new SceneObject("wall").Add<BoxCollider>();
            },
            ""
        ),
        ["layers that don't meet"] = (
            DoNothing,
            (z, b, r) =>
            {
                b.Layer = 30;
                b.Transform.Position = default;
            },
            "zone enter reach"
        ),
    };

    public static TheoryData<string> CaseNames => [.. cases.Keys];

    static void DoNothing(SceneObject zone, SceneObject ball, SceneObject runner) { }

    static void PutBallInZone(SceneObject zone, SceneObject ball, SceneObject runner) =>
        ball.Transform.Position = default;

    static void HoldBallInZone(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        PutBallInZone(zone, ball, runner);
        RunPhysicsSteps(2);
        ball.Get<RigidBody>()!.IsKinematic = true;
    }

    static void DisableBallCollider(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        PutBallInZone(zone, ball, runner);
        RunPhysicsSteps(2);
        ball.Get<SphereCollider>()!.Enabled = false;
    }

    static void DisableZone(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        PutBallInZone(zone, ball, runner);
        RunPhysicsSteps(2);
        zone.SetActive(false);
    }

    static void AttachBallToRunner(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        ball.Get<RigidBody>()!.IsKinematic = true;
        ball.Transform.SetParent(runner.Transform);
        ball.Transform.LocalPosition = new(0, 0, 1);
    }

    static void CarryBallIntoZone(SceneObject zone, SceneObject ball, SceneObject runner)
    {
        AttachBallToRunner(zone, ball, runner);
        runner.Transform.Position = new(0, 0, -1);
    }

    [Theory, MemberData(nameof(CaseNames))]
    public void Each_change_causes_exactly_the_expected_trigger_reports(string name)
    {
        Physics.SetLayersCollide(0, 30, false);
        var (before, act, expected) = cases[name];
        var zone = AddZone("zone", default, new(4));
        var ball = AddBall(new(-30, 0, 0));
        var runner = AddRunner(new(0, 0, 30));
        RunPhysicsSteps(2);
        before(zone, ball, runner);
        RunPhysicsSteps(3);
        log.Clear();
        act(zone, ball, runner);
        RunPhysicsSteps(3);
        Assert.Equal(expected, string.Join(", ", log));
    }

    [Theory, InlineData(40), InlineData(75)]
    public void A_fast_ball_touches_the_keeper_first_and_crosses_the_thin_goal_line_exactly_once(float speed)
    {
        for (int i = 0; i < 40; i++)
        {
            World.Clear();
            log.Clear();
            var line = AddZone("line", new(10, 0, 0), new(.3f, 8, 22));
            var keeper = AddZone("keeper", new(9.3f, 0, 0), new(.8f, 3, 3));
            var ball = AddBall(new(i * .025f, 0, 0));
            ball.Transform.Children[0].Object.SetActive(false);
            ball.Get<RigidBody>()!.Velocity = new(speed, 0, 0);
            RunPhysicsSteps(40);
            Assert.Equal("keeper enter ball", log[0]);
            Assert.Equal(
                ["line enter ball", "line exit ball"],
                log.Where(l => l.StartsWith("line", StringComparison.Ordinal))
            );
        }
    }

    sealed class MovesOthersAway : Component, ITriggerListener
    {
        public void OnTriggerEnter(Collider own, Collider other) => other.Body!.Transform.Position = FarAway;
    }

    [Fact]
    public void A_ball_that_one_trigger_has_moved_away_is_not_reported_by_the_next()
    {
        AddZone("line", new(10, 0, 0), new(.3f, 8, 22));
        AddZone("keeper", new(9.6f, 0, 0), new(.2f, 3, 3)).Add<MovesOthersAway>();
        AddBall(new(9.2f, 0, 0)).Get<RigidBody>()!.Velocity = new(75, 0, 0);
        RunPhysicsSteps(3);
        Assert.DoesNotContain("line enter ball", log);
    }
}
