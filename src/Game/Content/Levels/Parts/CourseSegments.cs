using Engine.Drawing;
using Engine.Interface;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>
/// Adds ready-made segments to a lane. Each is positioned by its centre, and the runner crosses it towards +x.
/// </summary>
static class CourseSegments
{
    public const float Width = 26;

    public const float HalfLength = 13;

    const float GateX = 11;

    /// <summary>Adds two rows of cones, each with a narrow gap. The gaps are on opposite sides.</summary>
    /// <param name="rewards">Whether to place a reward zone in each gap.</param>
    public static Obstacle AddConeSegment(this SceneObject parent, float x, float z, bool rewards = true)
    {
        const float ConeGap = 2.6f;
        Vector2[] gaps = [new(-7, 5.2f), new(7, -5.2f)];
        var segment = parent.AddGroup(x, z);
        var cones = new List<Target>();
        foreach (var gap in gaps)
        {
            if (!rewards)
            {
                PaintGap(segment, gap);
            }
            for (float coneZ = ConeGap / 2 - Width / 2; coneZ < Width / 2; coneZ += ConeGap)
            {
                if (MathF.Abs(coneZ - gap.Y) > ConeGap)
                {
                    cones.Add(AddConeToAvoid(segment, gap.X, coneZ));
                }
            }
        }
        return segment.Add(
            new Obstacle
            {
                ObstacleType = ObstacleType.Cones,
                Waypoints = AddSpots(
                    segment,
                    [gaps[0], gaps[0] + new Vector2(4, 0), gaps[1], gaps[1] + new Vector2(4, 0)]
                ),
                GoodCheckpoints = rewards
                    ? [.. gaps.Select(gap => segment.AddZone(CourseZoneCode.Reward, gap.X, gap.Y, 4, 6))]
                    : [],
                BadCheckpoints = GetZonesToAvoid(segment),
                Targets = [.. cones],
            }
        );
    }

    /// <summary>Adds a single reward zone between two cones.</summary>
    public static Obstacle AddRewardSegment(this SceneObject parent, float x, float z)
    {
        const float ConeZ = 3.6f;
        var segment = parent.AddGroup(x, z);
        return segment.Add(
            new Obstacle
            {
                ObstacleType = ObstacleType.None,
                GoodCheckpoints = [segment.AddZone(CourseZoneCode.Reward, 0, 0, 4, 5)],
                Targets = [AddConeToAvoid(segment, 0, ConeZ), AddConeToAvoid(segment, 0, -ConeZ)],
                BadCheckpoints = GetZonesToAvoid(segment),
                Waypoints = [segment.Transform],
            }
        );
    }

    public static ObstacleDummies AddDummySegment(this SceneObject parent, float x, float z, int dummies = 3)
    {
        const float RailGap = 9;
        var segment = parent.AddGroup(x, z);
        return segment.Add(
            new ObstacleDummies
            {
                ObstacleType = ObstacleType.Dummies,
                Targets =
                [
                    .. Enumerable
                        .Range(0, dummies)
                        .Select(i => segment.AddSlidingDummy((i - (dummies - 1) / 2f) * RailGap)),
                ],
                BadCheckpoints = GetZonesToAvoid(segment),

                // These waypoints make a rival weave between the rails, so that a user who doesn't sprint can still win.
                Waypoints = AddSpots(
                    segment,
                    [new(-HalfLength, 10), new(-4.5f, -9), new(4.5f, 10), new(HalfLength, -4)]
                ),
            }
        );
    }

    public static ObstacleRotator AddRotatorSegment(this SceneObject parent, float x, float z)
    {
        var segment = parent.AddGroup(x, z);
        return segment.Add(
            new ObstacleRotator
            {
                ObstacleType = ObstacleType.Rotators,
                collidersParent = segment.AddRotor(CourseZoneCode.Penalty, 0, 0),
                BadCheckpoints = GetZonesToAvoid(segment),
                Waypoints = AddSpots(segment, [new(-6, 10), new(6, 11)]),
            }
        );
    }

    /// <summary>Adds four coins that all appear at the same time, in front of a gate.</summary>
    public static ObstacleCoins AddCoinSegment(this SceneObject parent, float x, float z)
    {
        var segment = parent.AddGroup(x, z);
        PratciseCheckpoint[] coins = [.. Enumerable.Range(0, 4).Select(_ => segment.AddCoin())];
        return segment.Add(
            new ObstacleCoins
            {
                ObstacleType = ObstacleType.Coins,
                GoodCheckpoints = coins,
                Gate = AddClosedGate(segment),
                BadCheckpoints = GetZonesToAvoid(segment),
                Waypoints = [.. coins.Select(coin => coin.Transform), segment.AddSpot(HalfLength, 0)],
                text = AddCoinCounter(segment, 1),
                text2 = AddCoinCounter(segment, -1),
                blockades = AddBlockades(segment),
            }
        );
    }

    /// <summary>Adds four coins that appear one after another in random order, in front of a gate.</summary>
    public static ObstacleCoins2 AddCoinRunSegment(this SceneObject parent, float x, float z)
    {
        var segment = parent.AddGroup(x, z);
        var ghost = AddNextCoinPreview(segment);
        var places = AddSpots(segment, [new(-9, 6), new(-8, -6), new(2, -6), new(1, 6)]);
        return segment.Add(
            new ObstacleCoins2
            {
                ObstacleType = ObstacleType.Coins,
                positions = places,
                GoodCheckpoints = [segment.AddCoin()],
                Gate = AddClosedGate(segment),
                BadCheckpoints = GetZonesToAvoid(segment),
                Waypoints = [.. places, segment.AddSpot(HalfLength, 0)],
                text = AddCoinCounter(segment, 1),
                text2 = AddCoinCounter(segment, -1),
                blockades = AddBlockades(segment),
                ghostCoin = ghost,
                ghostCoinMesh = ghost.Object.GetInChildren<PropRenderer>()!,
                ghostCoinShadow = ghost.shadowTr.Object.Get<SpriteRenderer>()!,
            }
        );
    }

    /// <summary>Adds four coins that lead around cones in a slalom, in front of a gate.</summary>
    public static ObstacleAroundCones AddAroundConesSegment(this SceneObject parent, float x, float z)
    {
        var segment = parent.AddGroup(x, z);
        var ghost = AddNextCoinPreview(segment);
        var places = AddSpots(segment, [new(-11, -6), new(-7, 7), new(0, 7), new(4, -5)]);
        return segment.Add(
            new ObstacleAroundCones
            {
                ObstacleType = ObstacleType.Coins,
                pattern = places,
                GoodCheckpoints = [segment.AddCoin()],
                Gate = AddClosedGate(segment),
                Targets = [AddConeToAvoid(segment, -3.5f, 1), AddConeToAvoid(segment, -3.5f, -4)],
                BadCheckpoints = GetZonesToAvoid(segment),

                // A rival turns shortly before reaching a waypoint, so each waypoint lies a little beyond its coin.
                Waypoints = AddSpots(
                    segment,
                    [new(-10, -8.5f), new(-6, 9.5f), new(2.5f, 7), new(5, -7.5f), new(HalfLength, 0)]
                ),
                text = AddCoinCounter(segment, 1),
                text2 = AddCoinCounter(segment, -1),
                blockades = AddBlockades(segment),
                ghostCoin = ghost,
                ghostCoinMesh = ghost.Object.GetInChildren<PropRenderer>()!,
                ghostCoinShadow = ghost.shadowTr.Object.Get<SpriteRenderer>()!,
            }
        );
    }

    /// <summary>
    /// Adds a ball, and a mini goal beside the gate. The ball must not be carried into the area in front of the goal.
    /// </summary>
    public static ObstacleMinigoal AddMinigoalSegment(this SceneObject parent, float x, float z)
    {
        const float GoalX = 7;
        const float GoalZ = 7;
        var segment = parent.AddGroup(x, z);
        var gate = AddClosedGate(segment);
        var area = segment.AddZone(CourseZoneCode.Penalty, GoalX - 2, GoalZ, 4, MinigameProps.MiniGoalWidth + 2);
        area.CheckpointType = CheckpointType.Minigoal;
        return segment.Add(
            new ObstacleMinigoal
            {
                ObstacleType = ObstacleType.Minigoal,
                BallPosition = segment.AddSpot(-HalfLength + 1, GoalZ),
                GoodCheckpoints = [segment.AddMiniGoal(GoalX, GoalZ).AddMouthZone(CourseZoneCode.Reward)],
                Gate = gate,
                BadCheckpoints = GetZonesToAvoid(segment),
                Waypoints = AddSpots(segment, [new(0, 0), new(HalfLength, -2)]),
            }
        );
    }

    static Transform[] AddSpots(SceneObject segment, Vector2[] places) =>
        [.. places.Select(place => segment.AddSpot(place.X, place.Y))];

    /// <summary>Returns the zones that cost time or points when touched, beginning with the gate's zone.</summary>
    static PratciseCheckpoint[] GetZonesToAvoid(SceneObject segment) =>
        [
            .. segment
                .GetAllInChildren<PratciseCheckpoint>()
                .Where(zone => zone.IntData == CourseZoneCode.Penalty)
                .OrderBy(zone => zone.CheckpointType != CheckpointType.Gate),
        ];

    /// <summary>Paints the gap between cones on the grass, since the gap is hard to see from the side.</summary>
    static void PaintGap(SceneObject segment, Vector2 gap)
    {
        var place = new Vector3(gap.X, .04f, gap.Y);
        GroundMarks.AddMark(segment.Transform, "Gap", Texture.White, Colour.White.ScaleAlpha(.45f), new(4, 5), place);
    }

    static Target AddConeToAvoid(SceneObject segment, float x, float z)
    {
        var cone = segment.AddLooseCone(x, z);
        var zone = cone.Object.AddZone(CourseZoneCode.Penalty, 0, 0, 1.6f, 1.6f, height: 3).MakeInvisible();
        zone.Transform.LocalPosition = new(0, -LevelProps.ConeCentreHeight, 0);
        zone.CheckpointType = CheckpointType.Cone;
        return cone;
    }

    static Gate AddClosedGate(SceneObject segment)
    {
        segment.AddZone(CourseZoneCode.Penalty, GateX, 0, 1.5f, Width).CheckpointType = CheckpointType.Gate;
        return segment.AddGate(GateX, 0);
    }

    static PropRenderer[] AddBlockades(SceneObject segment) =>
        [.. ((float[])[11, -11, 8, -8]).Select(z => segment.AddProp("blockade", new(GateX, 0, z), yaw: 90))];

    static WorldText AddCoinCounter(SceneObject segment, int side)
    {
        var counter = new SceneObject("Counter", segment.Transform);
        counter.Transform.LocalPosition = new(GateX, 5, side * 9.5f);
        counter.Add<LookAtCamera>();
        var text = counter.Add(LevelEffects.CreateOutlinedText(TextRole.Number, DrawOrder.FloatingObjects));
        text.Height = 3;
        return text;
    }

    static Coin AddNextCoinPreview(SceneObject segment) =>
        CourseProps.AddCoinParts(new SceneObject("Next coin", segment.Transform), "coin_ghost");
}
