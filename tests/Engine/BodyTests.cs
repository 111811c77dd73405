namespace Strikora.Tests.Engine;

public class BodyTests : IDisposable
{
    static readonly Surface turf = new() { Bounciness = .1f, Friction = .3f };

    public BodyTests() => Physics.Gravity = new(0, -19.62f, 0);

    public void Dispose() => Physics.Gravity = new(0, -9.81f, 0);

    static void RunPhysicsSteps(int count)
    {
        for (int i = 0; i < count; i++)
        {
            World.RunFrame(Time.FixedStepSeconds);
        }
    }

    static void AddGround() =>
        new SceneObject("ground").Add(
            new BoxCollider
            {
                Center = new(0, -20, 0),
                Size = new(260, 40, 160),
                Surface = turf,
            }
        );

    static RigidBody AddBall(Vector3 at, CombineRule rule = CombineRule.Average)
    {
        var ball = new SceneObject("ball");
        ball.Transform.Position = at;
        ball.Add(
            new SphereCollider
            {
                Radius = .25f,
                Surface = new()
                {
                    Bounciness = .9f,
                    Friction = .3f,
                    BounceCombineRule = rule,
                },
            }
        );
        return ball.Add(
            new RigidBody
            {
                Mass = 2,
                Drag = .5f,
                AngularDrag = 3,
                UsesContinuousDetection = true,
                UsesInterpolation = true,
                SleepSpeedLimit = .3f,
                SleepAngularSpeedLimit = 1.5f,
            }
        );
    }

    static RigidBody AddCone(Vector3 at)
    {
        var cone = new SceneObject("cone");
        cone.Transform.Position = at;
        cone.Add(
            new BoxCollider
            {
                Center = new(0, .5f, 0),
                Size = new(.7f, 1, .7f),
                Surface = turf,
            }
        );
        return cone.Add(new RigidBody { AngularDrag = .5f });
    }

    [
        Theory,
        InlineData(CombineRule.Average, .5f),
        InlineData(CombineRule.Minimum, .1f),
        InlineData(CombineRule.Multiply, .09f),
        InlineData(CombineRule.Maximum, .9f)
    ]
    public void The_combine_rule_of_a_surface_sets_how_much_a_body_bounces(CombineRule rule, float bounciness)
    {
        AddGround();
        var ball = AddBall(new(0, 10.25f, 0), rule);
        ball.Drag = 0;
        float top = 0;
        bool fell = false;
        for (int i = 0; i < 300; i++)
        {
            RunPhysicsSteps(1);
            fell |= ball.Transform.Position.Y < .6f;
            if (fell && i < 150)
            {
                top = MathF.Max(top, ball.Transform.Position.Y - .25f);
            }
        }
        Assert.Equal(MathF.Max(10 * bounciness * bounciness, .35f), MathF.Max(top, .35f), .15f);
    }

    [Fact]
    public void A_standing_body_stays_still_and_falls_when_its_support_disappears()
    {
        AddGround();
        var shelf = new SceneObject("shelf").Add(new BoxCollider { Center = new(0, 2, 0), Size = new(4, .2f, 4) });
        var cone = AddCone(new(0, 2.1f, 0));
        RunPhysicsSteps(100);
        Assert.True(cone.IsSleeping);
        Assert.True(
            (cone.Transform.Position - new Vector3(0, 2.1f, 0)).Length() < .02f,
            cone.Transform.Position.ToString()
        );
        shelf.Enabled = false;
        RunPhysicsSteps(150);
        Assert.True(cone.IsSleeping && MathF.Abs(cone.Transform.Position.Y) < .02f, cone.Transform.Position.ToString());
    }

    [Fact]
    public void A_runner_pushes_cones_away_and_an_explosion_throws_them()
    {
        AddGround();
        var runner = new SceneObject("runner");
        runner.Transform.Position = new(-5, 1.7f, 0);
        runner.Add(new RigidBody { IsKinematic = true });
        runner.Add(new CapsuleCollider { Radius = .6f, Height = 3.4f });
        var near = AddCone(new(0, 0, 0));
        var far = AddCone(new(0, 0, 20));
        RunPhysicsSteps(50);
        for (int i = 0; i < 40; i++)
        {
            runner.Transform.Position += new Vector3(.2f, 0, 0);
            RunPhysicsSteps(1);
        }
        Assert.True(near.Transform.Position.X > 2.5f, near.Transform.Position.ToString());
        Physics.Explode(20, new(0, 0, 15), 10, 2, LayerMask.Everything);
        Assert.InRange(far.Velocity.Length(), 5, 15);
        Assert.True(far.Velocity is { Y: > 0, Z: > 0 });
    }

    [Fact]
    public void A_rotating_barrier_pushes_a_cone_away()
    {
        AddGround();
        var barrier = new SceneObject("barrier");
        barrier.Transform.Position = new(0, .5f, 0);
        barrier.Add(new RigidBody { IsKinematic = true });
        barrier.Add(new BoxCollider { Size = new(8, .4f, .2f) });
        var cone = AddCone(new(0, 0, 3));
        RunPhysicsSteps(100);
        for (int i = 0; i < 100; i++)
        {
            barrier.Transform.Rotation = Maths.Yaw(i);
            RunPhysicsSteps(1);
        }
        Assert.InRange(Vector3.Distance(cone.Transform.Position, new(0, 0, 3)), .5f, 10);
    }

    [Fact]
    public void A_pyramid_of_boxes_stands_falls_apart_in_an_explosion_and_comes_to_rest()
    {
        AddGround();
        List<RigidBody> boxes = [];
        for (int row = 0; row < 4; row++)
        {
            for (int i = 0; i < 4 - row; i++)
            {
                var box = new SceneObject("box");
                box.Transform.Position = new(0, 1 + 2 * row, (i - (3 - row) * .5f) * 2.05f);
                box.Add(new BoxCollider { Size = new(2) });
                boxes.Add(box.Add(new RigidBody { Mass = 3 }));
            }
        }
        var places = boxes.Select(b => b.Transform.Position).ToArray();
        RunPhysicsSteps(100);
        Assert.True(boxes.TrueForAll(b => b.IsSleeping));
        Assert.All(
            boxes.Select((b, i) => Vector3.Distance(b.Transform.Position, places[i])),
            moved => Assert.InRange(moved, 0, .05f)
        );
        // The strongest explosion in the game throws the boxes at several hundred units a second. None may get through
        // the ground.
        Physics.Explode(1100, new(-1.5f, 2, 0), 15, 2, LayerMask.Everything);
        RunPhysicsSteps(10);
        Assert.True(boxes.Max(b => b.Velocity.Length()) > 100);
        RunPhysicsSteps(700);
        Assert.True(boxes.TrueForAll(b => b.IsSleeping));
        foreach (var box in boxes)
        {
            if (box.Transform.Position is { X: > -130 and < 130, Z: > -80 and < 80 } at)
            {
                Assert.InRange(at.Y, .9f, 8);
            }
        }
    }

    [Fact]
    public void A_kinematic_body_stays_in_place_and_flies_as_calculated_once_it_is_released()
    {
        var ball = AddBall(new(0, 1, 0));
        ball.IsKinematic = true;
        ball.UsesInterpolation = false;
        RunPhysicsSteps(3);
        ball.Transform.Position = new(10, 3, 0);
        ball.AddImpulse(new(100, 0, 0));
        RunPhysicsSteps(3);
        Assert.Equal(new(10, 3, 0), ball.Transform.Position);
        ball.IsKinematic = false;
        ball.AddImpulse(new(80, 0, 0));
        Vector3 place = new(10, 3, 0);
        Vector3 speed = new(40, 0, 0);
        for (int i = 0; i < 60; i++)
        {
            RunPhysicsSteps(1);
            speed = speed * (1 - .5f * Time.FixedStepSeconds) + Physics.Gravity * Time.FixedStepSeconds;
            place += speed * Time.FixedStepSeconds;
        }
        Assert.InRange((ball.Transform.Position - place).Length(), 0, .001f);
    }

    /// <summary>
    /// Physics puts bodies to sleep that have been still for a while. A body may be thrown just before that.
    /// </summary>
    [Fact]
    public void A_thrown_body_never_falls_asleep_in_the_air()
    {
        for (int held = 1; held < 120; held++)
        {
            var ball = AddBall(new(0, 5, 0));
            RunPhysicsSteps(2);
            ball.Sleep();
            ball.IsKinematic = true;
            for (int i = 0; i < held; i++)
            {
                ball.Transform.Position += new Vector3(0, i % 2 == 0 ? .01f : -.01f, 0);
                RunPhysicsSteps(1);
            }
            ball.IsKinematic = false;
            ball.Velocity = new(40, 0, 0);
            RunPhysicsSteps(10);
            Assert.True(
                ball.Transform.Position.X > 4,
                $"Held for {held} steps, the body hangs at {ball.Transform.Position}."
            );
            ball.Object.Destroy();
        }
    }

    [Fact]
    public void Ray_casts_and_overlap_tests_find_objects_that_have_just_moved()
    {
        AddGround();
        var zone = new SceneObject("zone");
        zone.Layer = 5;
        zone.Add(new BoxCollider { IsTrigger = true, Size = new(2) });
        zone.Transform.Position = new(10, 1, 0);
        Assert.False(Physics.RayCast(new(0, 1, 0), Vector3.UnitX, 20, LayerMask.FromLayers(5), out _));
        Assert.True(
            Physics.RayCast(
                new(0, 1, 0),
                Vector3.UnitX,
                20,
                LayerMask.FromLayers(5),
                out var hit,
                includeTriggers: true
            )
        );
        Assert.Equal(9, hit.Distance, 3);
        Assert.True(Physics.RayCast(new(0, 3, 0), -Vector3.UnitY, 5, LayerMask.FromLayers(0), out hit));
        Assert.Equal(3, hit.Distance, 3);
        List<Collider> found = [];
        Physics.OverlapSphere(new(12, 1, 0), 1.5f, LayerMask.FromLayers(5), found, includeTriggers: true);
        Assert.Single(found);
    }

    [Fact]
    public void A_minute_of_physics_gives_exactly_the_same_result_twice() =>
        Assert.Equal(HashOfSimulatedMinute(), HashOfSimulatedMinute());

    static ulong HashOfSimulatedMinute()
    {
        World.Clear();
        GameRandom.Seed(7);
        AddGround();
        var ball = AddBall(new(0, .25f, 0));
        var cones = Enumerable.Range(0, 40).Select(i => AddCone(new(i % 10 * 12 - 54, 0, i / 10 * 12 - 18))).ToArray();
        var runners = Enumerable
            .Range(0, 22)
            .Select(i =>
            {
                var runner = new SceneObject("runner");
                runner.Transform.Position = new(i % 11 * 16 - 80, 1.7f, i / 11 * 30 - 15);
                runner.Add(new RigidBody { IsKinematic = true });
                runner.Add(new CapsuleCollider { Radius = .6f, Height = 3.4f });
                return runner.Transform;
            })
            .ToArray();
        var goals = runners.Select(r => r.Position).ToArray();
        ulong hash = 14695981039346656037;
        for (int frame = 0; frame < 3600; frame++)
        {
            if (frame % 120 == 0)
            {
                ball.AddImpulse(
                    new(GameRandom.Range(-80f, 80f), GameRandom.Range(0f, 40f), GameRandom.Range(-60f, 60f))
                );
                for (int i = 0; i < 22; i++)
                {
                    goals[i] = new(GameRandom.Range(-90f, 90f), 1.7f, GameRandom.Range(-40f, 40f));
                }
            }
            for (int i = 0; i < 22; i++)
            {
                runners[i].Position = Maths.MoveTowards(runners[i].Position, goals[i], .2f);
            }
            World.RunFrame(1 / 60f);
            if (frame % 60 != 0)
            {
                continue;
            }
            foreach (var t in cones.Select(c => c.Transform).Append(ball.Transform))
            {
                foreach (
                    float f in (ReadOnlySpan<float>)
                        [
                            t.Position.X,
                            t.Position.Y,
                            t.Position.Z,
                            t.Rotation.X,
                            t.Rotation.Y,
                            t.Rotation.Z,
                            t.Rotation.W,
                        ]
                )
                {
                    hash = (hash ^ BitConverter.SingleToUInt32Bits(f)) * 1099511628211;
                }
            }
        }
        return hash;
    }

    /// <summary>The solver begins with memory for few contact pairs, and has to enlarge it when there are more.</summary>
    [Fact]
    public void None_of_many_bodies_on_the_ground_falls_through()
    {
        AddGround();
        var cones = new List<RigidBody>();
        for (int i = 0; i < 1200; i++)
        {
            cones.Add(AddCone(new(i % 40 * 2 - 40, .1f, i / 40 * 2 - 30)));
        }
        RunPhysicsSteps(60);
        Assert.All(cones, cone => Assert.InRange(cone.Transform.Position.Y, -.05f, .1f));
    }
}
