namespace Strikora.Tests.Match;

/// <summary>How the ball reacts to the zones and players that it touches.</summary>
public class BallRuleTests : IDisposable
{
    readonly Ground ground = new();
    Ball Ball => ground.Ball;

    public void Dispose() => ground.Dispose();

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_keeper_who_falls_into_his_goal_with_the_ball_in_his_hands_has_saved_it(bool inHands, bool goal)
    {
        var keeper = ground.Guard(FieldSide.Left);
        keeper.Body.GiveBall(Ball, inHands);
        Ball.Parent = keeper.Transform;
        keeper.Transform.Position = new(-101.5f, 1, 0);
        ground.Play(() => false, .1f);
        Assert.Equal(goal, Ball._isInGoal);
    }

    [Fact]
    public void A_keeper_who_cannot_hold_a_shot_never_pushes_it_into_his_own_goal()
    {
        var keeper = ground.Guard(FieldSide.Right);
        keeper.Get<BoxCollider>()!.Enabled = false;
        int corners = 0;
        for (int i = 0; i < 60; i++)
        {
            Chance.Seed(i);
            Vector3 at = new(Chance.Range(96f, 99.5f), Chance.Range(.5f, 6f), Chance.Range(-9.5f, 9.5f));
            ground.Lay(at);
            Ball.PenaltyShoot(default, 0, left: false);
            Ball.Transform.Position = at;
            Ball.Get<RigidBody>()!.Velocity = new(Chance.Range(31f, 55f), 0, 0);
            Ball.PushAside(keeper.Body);
            ground.Play(() => Ball._isInGoal || Ball._isBehindGoal, 3);
            Assert.False(Ball._isInGoal, $"from {at}");
            if (Ball._isBehindGoal)
            {
                corners++;
            }
        }
        Assert.InRange(corners, 10, 50);
    }

    /// <summary>
    /// A keeper catches a ball that is kicked right beside him only if it still has to pass him, even if it flies
    /// across the goal.
    /// </summary>
    [Theory]
    [InlineData(-2.3f, .5f, 60, true)]
    [InlineData(.3f, 1.5f, 0, false)]
    public void Only_who_is_past_a_keeper_shoots_through_his_reach(float beyond, float aside, float across, bool isHeld)
    {
        var keeper = ground.Guard(FieldSide.Right);
        ground.Lay(new(60, 0, 0));
        Ball.PenaltyShoot(default, 0, left: false);
        Ball.Transform.Position = keeper.Transform.Position + new Vector3(beyond, 1, aside);
        Ball.Get<RigidBody>()!.Velocity = new(40, 0, across);
        ground.Play(() => Ball.HasOwner || Ball._isInGoal, 1);
        Assert.Equal((isHeld, !isHeld), (keeper.Body.HasBall, Ball._isInGoal));
    }

    /// <summary>
    /// The keeper stands on the side of the nearer post. On its way past that post, the ball would go through the
    /// keeper's body.
    /// </summary>
    [Theory, InlineData(-3, 1), InlineData(3, -1)]
    public void What_a_keeper_cannot_hold_never_leaves_through_his_body(float keeperAside, float way)
    {
        var keeper = ground.Guard(FieldSide.Right);
        keeper.Get<BoxCollider>()!.Enabled = false;
        keeper.Transform.Position = keeper.Transform.Position with { Z = keeperAside };
        for (int i = 0; i < 20; i++)
        {
            Chance.Seed(i);
            ground.Lay(new(60, 0, 0));
            Ball.PenaltyShoot(default, 0, left: false);
            Ball.Transform.Position = new(97, 3, -way * .5f);
            Ball.Get<RigidBody>()!.Velocity = new(40, 0, way * 30);
            Ball.PushAside(keeper.Body);
            Assert.True(Ball.Velocity.X < 0 && Ball.Velocity.Z * way > 0, $"The ball goes {Ball.Velocity}.");
        }
    }

    [Theory]
    [InlineData("the keeper pushed it away", true)]
    [InlineData("a mate passed", false)]
    [InlineData("a mate tackled", true)]
    public void A_keeper_may_take_in_his_hands_what_is_no_back_pass(string what, bool inHands)
    {
        var keeper = ground.Guard(FieldSide.Left);
        var mate = new SceneObject("mate").Add<SoccerPlayer>();
        mate.SetupDataPratcise(keeper.Body.ParentTeam, 2);
        ground.Lay(new(-90, 0, 0));
        Ball.PenaltyShoot(default, 0, left: true);
        Ball.PreviousOwner = what.StartsWith("the keeper", StringComparison.Ordinal) ? keeper.Body : mate;
        Ball.SetIsPassed(what == "a mate passed");
        ground.Play(() => Ball.HasOwner, 3);
        Assert.Equal((true, inHands), (keeper.Body.HasBall, keeper.Body.BallInHands));
    }

    [Fact]
    public void Out_of_play_is_told_once_until_the_throw_is_taken()
    {
        void RollOut()
        {
            ground.Lay(new(0, 0, 48));
            Ball._isInAut = false;
            Ball.PenaltyShoot(new(-90, 1), 0, false);
            ground.Play(() => Ball._isInAut, 1);
        }
        RollOut();
        Assert.True(Ball._isInAut);
        Assert.False(Ball.CanCatch(ground.Guard(FieldSide.Left).Body)); // the keeper can't catch it either, and so isn't the one who has put it out
        Ball.BlockAut(true);
        RollOut();
        Assert.False(Ball._isInAut);
        // The player who throws in stands outside the pitch. Releasing the ball there must not count as out again.
        ground.Lay(new(0, 0, 53));
        ground.Play(() => false, .1f);
        Ball.BlockAut(false);
        Ball.PassTo(new(0, 0, 20), 1, isThrow: true, updateMarker: true, updateStats: false);
        ground.Play(() => Ball.CanBeFocused, 4);
        Assert.False(Ball._isInAut);
    }

    /// <summary>Without this, all players would run to where the pass should have come down.</summary>
    [Fact]
    public void A_pass_that_is_blocked_at_the_foot_rolls_where_all_see_it()
    {
        ground.Lay(new(0, 0, 0));
        Pass();
        ground.Play(() => false, 2);
        Pass();
        Ball.Get<RigidBody>()!.Velocity = new(-5, 0, 0);
        ground.Play(() => Ball.CanBeFocused, 1);
        Assert.True(Ball.CanBeFocused && Ball.IsMoving);

        void Pass() =>
            Ball.PassTo(
                Ball.Position + new Vector3(10, 0, 0),
                .5f,
                isThrow: false,
                updateMarker: true,
                updateStats: false
            );
    }

    /// <summary>
    /// Acts on the ball in the same frame in which it crosses the goal line, before the match is told.
    /// </summary>
    sealed class LateComer : Component
    {
        public required Action<Ball> Act;
        bool acted;

        protected override void OnUpdate()
        {
            var ball = Ball.Instance!;
            if (!acted && (ball._isInGoal || ball._isBehindGoal))
            {
                acted = true;
                Act(ball);
            }
        }
    }

    [Theory]
    [InlineData(3, false, "goal")]
    [InlineData(30, false, "goal kick")]
    [InlineData(3, true, "goal")]
    public void A_kick_or_a_dive_in_the_same_frame_does_not_undo_that_it_crossed_the_line(
        float z,
        bool dive,
        string ends
    )
    {
        using var game = new RealMatch();
        game.Choose().Open().KickOff();
        var keeper = (NewBrankarController)game.Theirs.Brankar!.Controller;
        new SceneObject("late comer").Add(
            new LateComer
            {
                Act = ball =>
                {
                    if (dive)
                    {
                        keeper.Zakrok(1);
                    }
                    else
                    {
                        ball.PassTo(default, 1, isThrow: false, updateMarker: false, updateStats: false);
                    }
                },
            }
        );
        game.Ball.Owner?.GiveBall(null);
        game.Ball.UpdateOwnership(game.Mine.GetPlayer(9), force: true);
        game.Ball.UpdateOwnership(null, force: true);
        game.Ball.SetPosition(new(Sheet.HalfLength + 1.5f, 1, z), useDefaultY: false);
        game.Frames(2);
        Assert.True(game.Ball.Position.X > Sheet.HalfLength, $"The ball is at {game.Ball.Position}.");
        Assert.Equal(ends, game.Match.Stoppage);
    }

    /// <summary>
    /// At 16 frames a second the ball crosses the touch line and hits a player behind it within one frame.
    /// </summary>
    [Theory]
    [InlineData(.9f)]
    [InlineData(1.2f)]
    [InlineData(1.5f)]
    public void Who_is_hit_behind_the_touch_line_has_not_put_it_out(float early)
    {
        using var game = new RealMatch();
        game.Choose().Open().KickOff();
        var kicker = game.Mine.GetPlayer(9)!;
        game.Ball.Owner?.GiveBall(null);
        game.Ball.UpdateOwnership(kicker, force: true);
        game.Ball.UpdateOwnership(null, force: true);
        game.Theirs.GetPlayer(8)!.SetPosition(new(20, 0, Sheet.HalfWidth + 2.5f), useDefaultY: true);
        game.Ball.SetPosition(new(20, 1, Sheet.HalfWidth - 2 - early), useDefaultY: false);
        game.Ball.PenaltyShoot(new(-90, 2), 0, left: false);
        for (int frame = 0; frame < 8 && game.Match.IsPlaying; frame++)
        {
            World.Frame(1 / 16f);
        }
        Assert.False(game.Match.IsPlaying);
        Assert.Same(kicker, game.Ball.PreviousOwner);
    }

    [Fact]
    public void A_net_takes_the_ball_swings_back_and_hangs_still_again()
    {
        var net = ground.Goal(FieldSide.Right).ZadnaSiet!;
        net._mat = new("net");
        ground.Lay(new(80, 0, 0));
        Ball.ShootTo(new(100, 1, 2), .8f);
        List<float> depth = [];
        ground.Play(
            () =>
            {
                depth.Add(net.BallPosition.X);
                return false;
            },
            3
        );
        Assert.Equal((1.5f, -.375f, 0), (depth.Max(), depth.Min(), depth[^1]));
        Assert.All(depth.TakeLast(30), d => Assert.Equal(0, d));
        Assert.Equal(0, net._mat.GetFloat("_MoveNet"));
    }

    [Fact]
    public void A_net_gives_way_where_it_was_hit_last_however_softly()
    {
        var net = ground.Goal(FieldSide.Right).ZadnaSiet!;
        net._mat = new("net");
        foreach (var (z, speed) in new[] { (7, 50), (-6, 12) })
        {
            ground.Lay(new(97, 1, z));
            Ball.PenaltyShoot(default, 0, left: false);
            Ball.Get<RigidBody>()!.Velocity = new(speed, 0, 0);
            ground.Play(() => net._mat.GetFloat("_MoveNet") == 1, 3);
            Assert.Equal(z, net._mat.GetVector("_HitPosition").Z, .1f);
            ground.Play(() => net._mat.GetFloat("_MoveNet") == 0, 3);
        }
    }

    [Fact]
    public void Bounces_by_the_match()
    {
        var surface = Ball.Get<SphereCollider>()!.Surface;
        GameInfo.Instance.SetGameParams(1, 0, 1, SpecialMode.BouncyBall);
        Ball.SetPhysicMaterial();
        Assert.Equal((1, Combine.Maximum), (surface.Bounciness, surface.BounceCombine));
    }

    /// <summary>
    /// x and z of a position, whether it is in the left penalty area, whether it is where that keeper may go, and the
    /// nearest position inside.
    /// </summary>
    [Theory]
    [InlineData(-80, 0, true, true, -80, 0)]
    [InlineData(-69, 0, false, false, -69, 0)]
    [InlineData(-69.3f, 0, true, true, -69.3f, 0)]
    [InlineData(-69.1f, 0, true, false, -69.1f, 0)]
    [InlineData(-60, 45, false, false, -69, 38)]
    [InlineData(-80, -37.5f, true, false, -80, -37.5f)]
    public void Penalty_areas(float x, float z, bool inside, bool forKeepers, float nearestX, float nearestZ)
    {
        Vector3 place = new(x, 1, z);
        Assert.Equal(inside, ground.Stadium.IsInPenaltyArea(place, FieldSide.Left));
        Assert.Equal(forKeepers, ground.Stadium.IsWithinPenalty(place, FieldSide.Left));
        ground.Stadium.IsInPenaltyArea(place, FieldSide.Left, out var nearest);
        Assert.Equal(new(nearestX, 1, nearestZ), nearest);
        Assert.Equal(inside ? -59 : x, ground.Stadium.PenaltySafePosition(place, FieldSide.Left).X);
    }

    [Fact]
    public void Each_half_is_the_others_mirror_image()
    {
        var left = ground.Stadium.leftSide;
        var right = ground.Stadium.rightSide;
        foreach (
            Func<StadiumSide, Transform> place in (Func<StadiumSide, Transform>[])
                [
                    s => s.BallPenaltyPoint,
                    s => s.TopCorner.BallPosition,
                    s => s.BottomCorner.PlayerPosition,
                    s => s.BottomCorner.CameraPosition,
                    s => s.Branka.brankarSpot,
                ]
        )
        {
            var l = place(left);
            var r = place(right);
            Assert.True((l.Position with { X = -l.Position.X } - r.Position).Length() < 1e-4f);
            Assert.True((l.Forward with { X = -l.Forward.X } - r.Forward).Length() < 1e-4f);
        }
        Assert.True(
            ground.Goal(FieldSide.Left).IsGoal(new(0, 7.4f, -10.9f))
                && !ground.Goal(FieldSide.Left).IsGoal(new(0, 7.6f, 0))
        );
        Assert.Equal(22, ground.Goal(FieldSide.Right).Width, .001f);
        Assert.Equal(7.5f, ground.Goal(FieldSide.Right).Height, .001f);
    }

    [Theory]
    [InlineData(12.5f, .55f, 4, .5f, .5f)]
    [InlineData(40, .55f, 2, .5f, 0)] // nothing was recorded above 40 degrees
    [InlineData(12.5f, 1, 2, 0, .5f)] // nothing was recorded above full power
    [InlineData(60, .5f, 0, 0, 0)]
    public void Recorded_flights_are_found_around_a_kick(
        float angle,
        float power,
        int found,
        float byPower,
        float byAngle
    )
    {
        // Made-up flights: their distance is ten times the power, and their height equals the angle.
        var data = new TrajectorySampleData();
        for (int a = 5; a <= 40; a += 5)
        {
            for (int p = 1; p <= 10; p++)
            {
                data.AddData(new(a, p * .1f, 0, new([0, p, 5, p]), new([0, a, 5, a])));
            }
        }
        var query = new TrajectoryQuery();
        data.QueryData(angle, power, ref query);
        Assert.Equal(found, query.Size);
        Assert.Equal(
            found > 0,
            query.QueryX(1, out float x)
                && query.QueryY(1, out float y)
                && MathF.Abs(y - (MathF.Floor(angle / 5) * 5 + byAngle * 5)) < .01f
        );
        if (found > 0)
        {
            Assert.Equal(MathF.Floor(power * 10) + byPower, x, .01f);
        }
        Assert.False(query.QueryX(5, out _));
    }
}
