using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layouts of the shooting games with balls on stands, with dummies, and with a triangle of cones.</summary>
static class ShootingGalleryLayouts
{
    const float BallRadius = 1.15f;
    const float StandScale = 1.5f;
    const float DistanceFromSpotToCones = 28;
    const float ConeSpacing = 3;

    /// <summary>
    /// Side length in units of a target's zone. The zone is wider than the target, since the keys turn the aim arrow only in
    /// steps.
    /// </summary>
    const float TargetZoneSize = 3;

    static readonly Lazy<Texture> bullseyeTexture = new(() => Raster.Paint(128, 128, PaintBullseye));

    public static void BuildBallGame(SceneObject root)
    {
        const float SpotX = 30;
        (float Ahead, float Z, bool IsHigh, int Code)[] stands =
        [
            (20, 8, false, 1),
            (20, -8, false, 1),
            (25, -13, false, 1),
            (29, 6, true, 2),
            (29, -6, true, 2),
            (38, 0, true, 3),
        ];
        AddMissZone(root, SpotX + 48);
        root.Add(
            new ShootingRangeCareer
            {
                station = root.AddFreeKickStation(SpotX, 0),
                targetPositions =
                [
                    .. stands.Select(stand => AddStand(root, SpotX + stand.Ahead, stand.Z, stand.IsHigh)),
                ],
                targets = [.. stands.Select(stand => AddBall(root, stand.Code))],
                staticTargets = [.. AddCrates(root, SpotX + 38, 21), .. AddCrates(root, SpotX + 42, -16)],
                sparks = root.AddSparkSpots(SpotX + 28),
            }
        );
    }

    public static void BuildDummyGame(SceneObject root)
    {
        AddMissZone(root, 62);
        root.Add(
            new PanakShootingCareer
            {
                station = root.AddFreeKickStation(0, 0, isArrowOffTarget: true),
                targets = [.. ((int[])[1, 1, 2, 2, 3]).Select(code => AddDummy(root, code))],
                sparks = root.AddSparkSpots(30),
            }
        );
    }

    public static void BuildConeGame(SceneObject root)
    {
        const float SpotX = 50;
        const float Scale = 1.5f;
        const int Rows = 4;
        var triangle = root.AddGroup(SpotX + DistanceFromSpotToCones, 0);
        var places = triangle.AddTriangle(Rows, ConeSpacing, Scale * LevelProps.ConeCentreHeight, yaw: 0);
        var cones = Array.ConvertAll(places, _ => root.AddLooseCone(0, 0));
        Array.ForEach(cones, cone => cone.Transform.LocalScale = new(Scale));
        root.Add(
            new TargetShootCareer3
            {
                station = root.AddFreeKickStation(SpotX, 0, isArrowOffTarget: true),
                patternParent = triangle.Transform,
                patternTransforms = places,
                targets = cones,
                hitSparks = LevelEffects.AddBurst(root),
                sparks = root.AddSparkSpots(SpotX + DistanceFromSpotToCones + 2, apart: 22),
            }
        );
    }

    static void AddMissZone(SceneObject root, float x) =>
        root.AddZone(GalleryGame.MissZoneCode, x, 0, 4, 2 * PitchDimensions.HalfWidth, LevelMarks.TallZoneHeight)
            .MakeInvisible();

    /// <summary>Adds a stand and returns the position of the ball's centre on it.</summary>
    static Transform AddStand(SceneObject root, float x, float z, bool isHigh)
    {
        float height = StandScale * (isHigh ? 3.4f : 1.5f);
        var stand = root.AddGroup(x, z);
        stand.Layer = Layers.Fluff;
        stand.Add(new BoxCollider { Size = new(.5f, height, .5f), Center = new(0, height / 2, 0) });
        stand.AddProp(isHigh ? "ball_stand_high" : "ball_stand", Vector3.Zero).Transform.LocalScale = new(StandScale);
        var seat = stand.AddSpot(0, 0);
        seat.LocalPosition = new(0, height + BallRadius, 0);
        return seat;
    }

    static Target AddBall(SceneObject root, int code)
    {
        var ball = new SceneObject("Gallery ball", root.Transform) { Layer = Layers.Fluff };
        ball.AddProp("ball_match", Vector3.Zero).Transform.LocalScale = new(
            BallRadius / PitchDimensions.VisibleBallRadius
        );
        ball.Add(new SphereCollider { Radius = BallRadius });
        AddPointsZone(ball, code, TargetZoneSize);
        return LevelProps.MakeLoose(ball, mass: 1);
    }

    static Target AddDummy(SceneObject root, int code)
    {
        var dummy = root.AddLooseDummy(0, 0);
        var mark = new SceneObject("Bullseye", dummy.Transform);
        mark.Transform.LocalPosition = new(0, .7f, .75f);
        var zone = AddPointsZone(dummy.Object, code, 2 * PropModels.DummyOriginHeight + .6f);
        zone.targetImg = mark.Add(
            new SpriteRenderer
            {
                Texture = bullseyeTexture.Value,
                Size = new(1.7f),
                Order = DrawOrder.FloatingObjects,
            }
        );
        return dummy;
    }

    /// <summary>Adds an invisible zone around a target, with the target's points written above it.</summary>
    static PratciseCheckpoint AddPointsZone(SceneObject target, int code, float height)
    {
        var zone = target.AddZone(code, 0, 0, TargetZoneSize, TargetZoneSize, height).MakeInvisible();
        zone.box.Center = Vector3.Zero;
        var label = new SceneObject("Points", zone.Transform);
        label.Transform.LocalPosition = new(0, height / 2 + .6f, 0);
        label.Add<LookAtCamera>();
        zone.Text = label.Add(LevelEffects.CreateOutlinedText(TextRole.Number, DrawOrder.FloatingObjects));
        zone.Text.Text = $"{code * GalleryGame.ZoneCodeToPointsFactor}";
        zone.Text.Height = 1.8f;
        return zone;
    }

    static Target[] AddCrates(SceneObject root, float x, float z) =>
        [root.AddCrate(x, z - 1.6f), root.AddCrate(x, z + 1.6f), root.AddCrate(x, z, tier: 1)];

    static void PaintBullseye(Raster canvas)
    {
        for (int ring = 0; ring < 4; ring++)
        {
            var colour = ring % 2 == 0 ? Colour.White : PratciseCheckpoint.red;
            canvas.Fill(Shapes.Disc(canvas.Width / 2f, canvas.Height / 2f, 62 - 14 * ring), colour);
        }
    }
}
