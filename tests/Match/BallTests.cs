namespace Strikora.Tests.Match;

public class BallTests : IDisposable
{
    readonly TestPitch ground = new();
    Ball Ball => ground.Ball;

    public void Dispose() => ground.Dispose();

    [Fact]
    public void Passes_first_bounce_where_the_marker_lies()
    {
        for (int i = 0; i < 200; i++)
        {
            GameRandom.Seed(i);
            ground.PlaceBall(new(GameRandom.Range(-50f, 50f), 0, GameRandom.Range(-10f, 10f)));
            Vector3 start = Ball.Position;
            Vector3 way =
                Vector3.Transform(Vector3.UnitX, Maths.Yaw(GameRandom.Range(0f, 360f))) * GameRandom.Range(8f, 30f);
            Ball.PassTo(start + way, GameRandom.Range(.4f, 1f), isThrow: false, updateMarker: true, updateStats: false);
            var marker = Ball.Target;
            var before = start;
            ground.PlayUntil(() =>
            {
                if (!Ball.CanBeFocused)
                {
                    before = Ball.Position;
                }
                return Ball.CanBeFocused;
            });
            // The ball bounced between its last two positions, so the marker must lie there, too.
            float step = Vector3.Distance(before, Ball.Position);
            float detour = Vector3.Distance(before, marker) + Vector3.Distance(marker, Ball.Position) - step;
            Assert.True(
                detour < .05f * Vector3.Distance(start, marker),
                $"pass {i}: marker {marker}, bounced between {before} and {Ball.Position}"
            );
        }
    }

    /// <summary>Two boards hold the ball between them. Without this, play would never go on.</summary>
    [Fact]
    public void A_ball_that_is_wedged_above_the_ground_comes_to_rest()
    {
        float gap = PitchDimensions.BallRadius;
        foreach (int side in (int[])[-1, 1])
        {
            var board = new SceneObject("board").Add(new BoxCollider { Size = new(4, .2f, 10) });
            board.Transform.Position = new(side * (2 + gap / 2), 5, 0);
        }
        ground.PlaceBall(default);
        Ball.PenaltyShoot(default, 0, left: false);
        Ball.Transform.Position = new(0, 5 + 2 * PitchDimensions.BallRadius, 0);
        Ball.Get<RigidBody>()!.Velocity = default;
        Assert.InRange(ground.PlayUntil(() => !Ball.IsMoving), 0, 10);
        Assert.True(Ball.Position.Y > 5);
    }

    /// <summary>
    /// Shots from random positions in front of both goals. Each must end in the goal, in a keeper's hands, behind the
    /// goal line or at rest on the pitch.
    /// </summary>
    [Fact]
    public void Each_of_a_thousand_shots_has_exactly_one_result_and_comes_to_rest()
    {
        ground.AddKeeper(FieldSide.Left);
        ground.AddKeeper(FieldSide.Right);
        Dictionary<string, int> ends = [];
        for (int i = 0; i < 1000; i++)
        {
            GameRandom.Seed(i);
            int e = i % 2 == 0 ? -1 : 1;
            Vector3 from = new(e * GameRandom.Range(45f, 92f), 0, GameRandom.Range(-35f, 35f));
            Vector3 way = new Vector3(e * 100, 0, GameRandom.Range(-45f, 45f)) - from;
            ground.PlaceBall(from);
            Ball.BlockAut(false);
            Ball._isInAut = false;
            Ball.PenaltyShoot(new(Maths.YawOf(way) - 90, GameRandom.Range(1f, 25f)), GameRandom.Value, left: false);

            string end = "";
            // To save time, only every eighth shot is followed until the ball lies still.
            ground.PlayUntil(
                () =>
                {
                    if (end == "")
                    {
                        end = ShotResult();
                    }
                    return !Ball.IsMoving || (end != "" && i % 8 != 0);
                },
                30
            );
            Assert.False(Ball.IsMoving && i % 8 == 0, $"shot {i} never rests: {Ball.Position}");
            if (end == "")
            {
                end = "rest";
            }
            Assert.DoesNotContain("+", end);
            var place = Ball.Position;
            bool inNet = MathF.Abs(place.X) is > 100.2f and < 106.5f && MathF.Abs(place.Z) < 11.2f && place.Y < 7.5f;
            // After a goal, the ball may bounce off the inner side of a post and leave the goal again.
            if (i % 8 == 0 && !Ball.HasOwner)
            {
                Assert.True(
                    end == "goal" ? inNet || MathF.Abs(place.X) < 100 : !inNet,
                    $"shot {i}: {end}, but the ball lies at {place}"
                );
            }
            ends[end] = ends.GetValueOrDefault(end) + 1;
            Ball.Owner?.GiveBall(null);
        }
        foreach (string end in (string[])["goal", "catch", "behind", "rest"])
        {
            Assert.True(ends.GetValueOrDefault(end) > 10, string.Join(", ", ends));
        }
    }

    string ShotResult()
    {
        List<string> all = [];
        if (Ball.HasOwner)
        {
            all.Add("catch");
        }
        if (Ball._isInGoal)
        {
            all.Add("goal");
        }
        if (Ball._isBehindGoal)
        {
            all.Add("behind");
        }
        if (Ball._isInAut)
        {
            all.Add("out");
        }
        return string.Join("+", all);
    }

    /// <summary>Drops the ball on everything except grass.</summary>
    [Theory]
    [InlineData(101.2f, 12, 0)] // roof of the net
    [InlineData(104.5f, 12, 3)] // sloping back of the net
    [InlineData(100, 12, 11.2f)] // corner of crossbar and post
    [InlineData(109.5f, 12, 10)] // advertising boards
    [InlineData(10, 30, -80)] // stands
    [InlineData(150, 40, 95)] // corner between two stands
    [InlineData(-114.5f, 9, 40)] // wall in front of the stands
    [InlineData(230, 20, 180)] // outside the stadium
    [InlineData(300, 20, 0)] // beyond the edge of the ground
    public void The_ball_comes_to_rest_wherever_it_falls(float x, float y, float z)
    {
        ground.PlaceBall(new(x, 0, z));
        Ball.PassTo(Ball.Position, 0, isThrow: false, updateMarker: false, updateStats: false);
        Ball.Transform.Position = new(x, y, z);
        ground.PlayUntil(() => !Ball.IsMoving, 40);
        Assert.True(!Ball.IsMoving && Ball.Position.Y > .2f, Ball.Position.ToString());
    }

    [Fact]
    public void Keepers_are_told_where_and_when_a_shot_passes_them()
    {
        Ball.TrajectoryData = DefinitionFiles.LoadRequired<TrajectorySampleData>(TrajectorySampleData.AssetName);
        TestPitch.KeeperStub[] keepers = [ground.AddKeeper(FieldSide.Left), ground.AddKeeper(FieldSide.Right)];
        foreach (var k in keepers)
        {
            k.Get<BoxCollider>()!.Enabled = false;
        }
        int compared = 0;
        for (int i = 0; i < 200; i++)
        {
            GameRandom.Seed(i);
            int side = i % 2;
            int e = side * 2 - 1;
            var keeper = keepers[side];
            bool penalty = i % 4 < 2; // penalties are predicted from recorded flights
            Vector3 from = penalty
                ? new(e * 79, Core.BallZeroY, 0)
                : new(e * GameRandom.Range(50f, 88f), Core.BallZeroY, GameRandom.Range(-30f, 30f));
            Vector3 way = new Vector3(e * 100, 0, GameRandom.Range(-14f, 14f)) - from;
            float elevation = GameRandom.Range(5f, 40f);
            float power = GameRandom.Range(.1f, 1f);
            ground.PlaceBall(from);
            Ball.PenaltyShoot(new(Maths.YawOf(way) - 90, elevation), power, left: false);
            var point = keeper.PredictedShotPosition;
            var time = keeper.SecondsUntilShotArrives;
            if (penalty)
            {
                ground
                    .Goal((FieldSide)side)
                    .PredictTrajectoryByData(
                        from,
                        Ball.Get<RigidBody>()!.Velocity,
                        elevation * Maths.ToRadians,
                        power,
                        out point,
                        out time,
                        out _
                    );
            }

            Vector3 last = from;
            Vector3 now = from;
            float real = 0;
            for (; now.X * e < 98.5f && Ball.IsMoving && !Ball.CanBeFocused; real += Time.FixedStepSeconds)
            {
                last = now;
                World.RunFrame(Time.FixedStepSeconds);
                now = Ball.Position;
            }
            if (now.X * e < 98.5f)
            {
                continue; // the prediction doesn't cover balls that bounce before the goal
            }
            compared++;
            var crossing = Vector3.Lerp(last, now, (98.5f - last.X * e) / ((now.X - last.X) * e));
            Assert.True(
                Vector3.Distance(crossing, point) < 1 && MathF.Abs(real - time) < 3 * Time.FixedStepSeconds,
                $"shot {i}: predicted {point} after {time} s, but it passed {crossing} after {real} s"
            );
        }
        Assert.True(compared > 150);
    }

    [Fact]
    public void The_recorded_penalty_flights_match_the_ball_s_present_physics()
    {
        var known = DefinitionFiles.LoadRequired<TrajectorySampleData>(TrajectorySampleData.AssetName);
        Assert.Equal(152, known.Data.Count);
        foreach (var (angle, power) in ((float, float)[])[(5, .1f), (25, .5f), (40, 1)])
        {
            var anew = BallFlightScene.Record(r =>
            {
                r.angleY = angle;
                r.shotPower = power;
                r.canAutoPlay = false;
            });
            Assert.True(
                known.RecordedWith == anew.RecordedWith,
                "The ball or the pitch has changed: record the flights anew with \"stage flights\"."
            );
            var old = known.Data.Find(s => s.AngleY == angle && MathF.Abs(s.ShotPower - power) < .001f)!;
            var now = anew.Data[0];
            for (float t = 0; t < now.Duration; t += .1f)
            {
                Assert.True(
                    MathF.Abs(old.CurveX.ValueAt(t) - now.CurveX.ValueAt(t)) < .1f
                        && MathF.Abs(old.CurveY.ValueAt(t) - now.CurveY.ValueAt(t)) < .1f,
                    $"{angle} degrees, power {power}, after {t} s"
                );
            }
        }
    }
}
