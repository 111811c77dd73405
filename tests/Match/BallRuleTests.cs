namespace Strikora.Tests.Match;

/// <summary>How the ball reacts to the zones and players that it touches.</summary>
public class BallRuleTests : IDisposable
{
    readonly TestPitch ground = new();
    Ball Ball => ground.Ball;

    public void Dispose() => ground.Dispose();

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_keeper_who_falls_into_his_goal_with_the_ball_in_his_hands_has_saved_it(bool inHands, bool goal)
    {
        var keeper = ground.AddKeeper(FieldSide.Left);
        keeper.Footballer.GiveBall(Ball, inHands);
        Ball.Parent = keeper.Transform;
        keeper.Transform.Position = new(-101.5f, 1, 0);
        ground.PlayUntil(() => false, .1f);
        Assert.Equal(goal, Ball._isInGoal);
    }

    [Fact]
    public void A_keeper_who_cannot_hold_a_shot_never_pushes_it_into_his_own_goal()
    {
        var keeper = ground.AddKeeper(FieldSide.Right);
        keeper.Get<BoxCollider>()!.Enabled = false;
        int corners = 0;
        for (int i = 0; i < 60; i++)
        {
            GameRandom.Seed(i);
            Vector3 at = new(GameRandom.Range(96f, 99.5f), GameRandom.Range(.5f, 6f), GameRandom.Range(-9.5f, 9.5f));
            ground.PlaceBall(at);
            Ball.PenaltyShoot(default, 0, left: false);
            Ball.Transform.Position = at;
            Ball.Get<RigidBody>()!.Velocity = new(GameRandom.Range(31f, 55f), 0, 0);
            Ball.DeflectOffKeeper(keeper.Footballer);
            ground.PlayUntil(() => Ball._isInGoal || Ball._isBehindGoal, 3);
            Assert.False(Ball._isInGoal, $"from {at}");
            if (Ball._isBehindGoal)
            {
                corners++;
            }
        }
        Assert.InRange(corners, 10, 50);
    }

    /// <summary>
    /// The first ball flies across the goal, but still has to pass the keeper. The second one is already behind him.
    /// </summary>
    [Theory]
    [InlineData(-2.3f, .5f, 60, true)]
    [InlineData(.3f, 1.5f, 0, false)]
    public void A_keeper_catches_a_ball_kicked_beside_him_only_if_it_has_yet_to_pass_him(
        float distancePastKeeper,
        float distanceBeside,
        float sidewaysSpeed,
        bool isHeld
    )
    {
        var keeper = ground.AddKeeper(FieldSide.Right);
        ground.PlaceBall(new(60, 0, 0));
        Ball.PenaltyShoot(default, 0, left: false);
        Ball.Transform.Position = keeper.Transform.Position + new Vector3(distancePastKeeper, 1, distanceBeside);
        Ball.Get<RigidBody>()!.Velocity = new(40, 0, sidewaysSpeed);
        ground.PlayUntil(() => Ball.HasOwner || Ball._isInGoal, 1);
        Assert.Equal((isHeld, !isHeld), (keeper.Footballer.HasBall, Ball._isInGoal));
    }

    /// <summary>
    /// The keeper stands on the side of the nearer post. If the ball were deflected past that post, it would go through the
    /// keeper's body.
    /// </summary>
    [Theory, InlineData(-3, 1), InlineData(3, -1)]
    public void A_deflected_shot_never_goes_through_the_keeper_s_body(float keeperZ, float direction)
    {
        var keeper = ground.AddKeeper(FieldSide.Right);
        keeper.Get<BoxCollider>()!.Enabled = false;
        keeper.Transform.Position = keeper.Transform.Position with { Z = keeperZ };
        for (int i = 0; i < 20; i++)
        {
            GameRandom.Seed(i);
            ground.PlaceBall(new(60, 0, 0));
            Ball.PenaltyShoot(default, 0, left: false);
            Ball.Transform.Position = new(97, 3, -direction * .5f);
            Ball.Get<RigidBody>()!.Velocity = new(40, 0, direction * 30);
            Ball.DeflectOffKeeper(keeper.Footballer);
            Assert.True(Ball.Velocity.X < 0 && Ball.Velocity.Z * direction > 0, $"The ball goes {Ball.Velocity}.");
        }
    }

    [Theory]
    [InlineData("the keeper pushed it away", true)]
    [InlineData("a mate passed", false)]
    [InlineData("a mate tackled", true)]
    [InlineData("a mate tackled far from the goal", false)]
    public void A_keeper_may_pick_up_any_ball_in_his_area_that_is_no_back_pass(string lastTouch, bool inHands)
    {
        var keeper = ground.AddKeeper(FieldSide.Left);
        if (lastTouch.EndsWith("far from the goal", StringComparison.Ordinal))
        {
            keeper.Transform.Position += new Vector3(40, 0, 0);
        }
        var mate = new SceneObject("mate").Add<SoccerPlayer>();
        mate.SetupDataPratcise(keeper.Footballer.ParentTeam, 2);
        ground.PlaceBall(keeper.Transform.Position + new Vector3(10, 0, 0));
        Ball.PenaltyShoot(default, 0, left: true);
        Ball.PreviousOwner = lastTouch.StartsWith("the keeper", StringComparison.Ordinal) ? keeper.Footballer : mate;
        Ball.SetIsPassed(lastTouch == "a mate passed");
        ground.PlayUntil(() => Ball.HasOwner, 3);
        Assert.Equal((true, inHands), (keeper.Footballer.HasBall, keeper.Footballer.BallInHands));
    }

    [Fact]
    public void A_ball_over_the_touch_line_is_reported_once_until_the_throw_in()
    {
        void RollOut()
        {
            ground.PlaceBall(new(0, 0, 48));
            Ball._isInAut = false;
            Ball.PenaltyShoot(new(-90, 1), 0, false);
            ground.PlayUntil(() => Ball._isInAut, 1);
        }
        RollOut();
        Assert.True(Ball._isInAut);
        Assert.False(Ball.CanCatch(ground.AddKeeper(FieldSide.Left).Footballer)); // a keeper who touched the ball now would count as the player who has put it out
        Ball.BlockAut(true);
        RollOut();
        Assert.False(Ball._isInAut);
        // The player who throws in stands outside the pitch. Releasing the ball there must not count as out again.
        ground.PlaceBall(new(0, 0, 53));
        ground.PlayUntil(() => false, .1f);
        Ball.BlockAut(false);
        Ball.PassTo(new(0, 0, 20), 1, isThrow: true, updateMarker: true, updateStats: false);
        ground.PlayUntil(() => Ball.CanBeFocused, 4);
        Assert.False(Ball._isInAut);
    }

    /// <summary>The players must not run to where the pass would have come down.</summary>
    [Fact]
    public void Players_can_run_to_a_blocked_pass_where_it_rolls()
    {
        ground.PlaceBall(new(0, 0, 0));
        Pass();
        ground.PlayUntil(() => false, 2);
        Pass();
        Ball.Get<RigidBody>()!.Velocity = new(-5, 0, 0);
        ground.PlayUntil(() => Ball.CanBeFocused, 1);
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

    /// <summary>Acts on the ball in the same frame in which it crosses the goal line, before the match stops play.</summary>
    sealed class SameFrameAction : Component
    {
        public required Action<Ball> ActOnBall;
        bool hasActed;

        protected override void OnUpdate()
        {
            var ball = Ball.Instance!;
            if (!hasActed && (ball._isInGoal || ball._isBehindGoal))
            {
                hasActed = true;
                ActOnBall(ball);
            }
        }
    }

    [Theory]
    [InlineData(3, false, "goal")]
    [InlineData(30, false, "goal kick")]
    [InlineData(3, true, "goal")]
    public void A_ball_over_the_goal_line_is_out_despite_a_kick_or_dive_in_the_same_frame(
        float z,
        bool dive,
        string expectedStoppage
    )
    {
        using var game = new RealMatch();
        game.ChooseMatch().Open().KickOff();
        var keeper = (NewBrankarController)game.OpponentTeam.Brankar!.Controller;
        new SceneObject("late comer").Add(
            new SameFrameAction
            {
                ActOnBall = ball =>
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
        game.Ball.UpdateOwnership(game.UserTeam.GetPlayer(9), force: true);
        game.Ball.UpdateOwnership(null, force: true);
        game.Ball.SetPosition(new(PitchDimensions.HalfLength + 1.5f, 1, z), useDefaultY: false);
        game.RunFrames(2);
        Assert.True(game.Ball.Position.X > PitchDimensions.HalfLength, $"The ball is at {game.Ball.Position}.");
        Assert.Equal(expectedStoppage, game.Match.StoppageReason);
    }

    /// <summary>
    /// At 16 frames a second the ball crosses the touch line and hits a player behind it within one frame.
    /// </summary>
    [Theory]
    [InlineData(.9f)]
    [InlineData(1.2f)]
    [InlineData(1.5f)]
    public void A_player_hit_behind_the_touch_line_has_not_put_the_ball_out(float extraDistance)
    {
        using var game = new RealMatch();
        game.ChooseMatch().Open().KickOff();
        var kicker = game.UserTeam.GetPlayer(9)!;
        game.Ball.Owner?.GiveBall(null);
        game.Ball.UpdateOwnership(kicker, force: true);
        game.Ball.UpdateOwnership(null, force: true);
        game.OpponentTeam.GetPlayer(8)!.SetPosition(new(20, 0, PitchDimensions.HalfWidth + 2.5f), useDefaultY: true);
        game.Ball.SetPosition(new(20, 1, PitchDimensions.HalfWidth - 2 - extraDistance), useDefaultY: false);
        game.Ball.PenaltyShoot(new(-90, 2), 0, left: false);
        for (int frame = 0; frame < 8 && game.Match.IsPlaying; frame++)
        {
            World.RunFrame(1 / 16f);
        }
        Assert.False(game.Match.IsPlaying);
        Assert.Same(kicker, game.Ball.PreviousOwner);
    }

    [Fact]
    public void The_net_catches_the_ball_swings_back_and_hangs_still_again()
    {
        var net = ground.Goal(FieldSide.Right).ZadnaSiet!;
        net._mat = new("net");
        ground.PlaceBall(new(80, 0, 0));
        Ball.ShootTo(new(100, 1, 2), .8f);
        List<float> depth = [];
        ground.PlayUntil(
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
    public void The_net_bulges_where_the_last_ball_hit_it_even_if_that_was_slow()
    {
        var net = ground.Goal(FieldSide.Right).ZadnaSiet!;
        net._mat = new("net");
        foreach (var (z, speed) in new[] { (7, 50), (-6, 12) })
        {
            ground.PlaceBall(new(97, 1, z));
            Ball.PenaltyShoot(default, 0, left: false);
            Ball.Get<RigidBody>()!.Velocity = new(speed, 0, 0);
            ground.PlayUntil(() => net._mat.GetFloat("_MoveNet") == 1, 3);
            Assert.Equal(z, net._mat.GetVector("_HitPosition").Z, .1f);
            ground.PlayUntil(() => net._mat.GetFloat("_MoveNet") == 0, 3);
        }
    }

    [Fact]
    public void The_match_mode_sets_how_much_the_ball_bounces()
    {
        var surface = Ball.Get<SphereCollider>()!.Surface;
        GameInfo.Instance.SetGameParams(1, 0, 1, SpecialMode.BouncyBall);
        Ball.SetPhysicMaterial();
        Assert.Equal((1, CombineRule.Maximum), (surface.Bounciness, surface.BounceCombineRule));
    }

    /// <summary>
    /// Each case: x and z of a position, whether it is in the left penalty area, whether that area's keeper may go there,
    /// and the nearest position in the area. The right penalty area mirrors the left one.
    /// </summary>
    [Theory]
    [InlineData(-80, 0, true, true, -80, 0)]
    [InlineData(-69, 0, false, false, -69, 0)]
    [InlineData(-69.3f, 0, true, true, -69.3f, 0)]
    [InlineData(-69.1f, 0, true, false, -69.1f, 0)]
    [InlineData(-60, 45, false, false, -69, 38)]
    [InlineData(-80, 45, false, false, -80, 38)]
    [InlineData(-80, -37.5f, true, false, -80, -37.5f)]
    public void Positions_are_inside_or_outside_the_penalty_area(
        float x,
        float z,
        bool isInside,
        bool isInsideForKeepers,
        float nearestX,
        float nearestZ
    )
    {
        Vector3 place = new(x, 1, z);
        Assert.Equal(isInside, ground.Stadium.IsInPenaltyArea(place, FieldSide.Left));
        Assert.Equal(isInsideForKeepers, ground.Stadium.IsWithinPenalty(place, FieldSide.Left));
        ground.Stadium.IsInPenaltyArea(place, FieldSide.Left, out var nearest);
        Assert.Equal(new(nearestX, 1, nearestZ), nearest);
        Assert.Equal(isInside ? -59 : x, ground.Stadium.PenaltySafePosition(place, FieldSide.Left).X);

        place.X = -x;
        Assert.Equal(isInside, ground.Stadium.IsInPenaltyArea(place, FieldSide.Right));
        ground.Stadium.IsInPenaltyArea(place, FieldSide.Right, out nearest);
        Assert.Equal(new(-nearestX, 1, nearestZ), nearest);
        Assert.Equal(isInside ? 59 : -x, ground.Stadium.PenaltySafePosition(place, FieldSide.Right).X);
    }

    [Fact]
    public void The_right_half_of_the_pitch_mirrors_the_left_half()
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
    public void Recorded_flights_with_similar_angle_and_power_are_found(
        float angle,
        float power,
        int expectedCount,
        float powerFraction,
        float angleFraction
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
        Assert.Equal(expectedCount, query.Size);
        Assert.Equal(
            expectedCount > 0,
            query.QueryX(1, out float x)
                && query.QueryY(1, out float y)
                && MathF.Abs(y - (MathF.Floor(angle / 5) * 5 + angleFraction * 5)) < .01f
        );
        if (expectedCount > 0)
        {
            Assert.Equal(MathF.Floor(power * 10) + powerFraction, x, .01f);
        }
        Assert.False(query.QueryX(5, out _));
    }
}
