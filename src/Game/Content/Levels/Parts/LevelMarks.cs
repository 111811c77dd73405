using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Foundation.Painting;

namespace Strikora.Content;

/// <summary>
/// Adds spots, zones and arrows to a level's layout. Positions are x and z relative to the parent. Yaw 90 faces the
/// goal at +x.
/// </summary>
static class LevelMarks
{
    /// <summary>Height in units of a zone that the ball must not leave, so that even a lofted ball stays inside.</summary>
    public const float TallZoneHeight = 60;

    const float DefaultZoneHeight = 10;
    const float GoalZoneDepth = 1;
    const float FreeKickCameraDistance = 24;

    /// <summary>
    /// Angle in degrees between the taker's run-up and the direction of a straight free kick. The taker comes from the
    /// right.
    /// </summary>
    const float FreeKickTakerYaw = -18;

    static readonly Lazy<Texture> chevronTexture = new(() => Raster.Paint(128, 256, PaintChevrons));

    public static Transform AddSpot(this SceneObject parent, float x, float z, float yaw = 90)
    {
        var spot = new SceneObject("Spot", parent.Transform).Transform;
        spot.LocalPosition = new(x, 0, z);
        spot.LocalRotation = Maths.Yaw(yaw);
        return spot;
    }

    /// <summary>Adds an object that holds parts belonging together. It isn't rotated relative to its parent.</summary>
    public static SceneObject AddGroup(this SceneObject parent, float x, float z) =>
        parent.AddSpot(x, z, yaw: 0).Object;

    /// <summary>
    /// Adds spots in a triangle that widens along x from its tip. All spots lie at the given height above the grass.
    /// </summary>
    /// <param name="gap">
    /// Distance in units between neighbouring spots. If it is negative, the triangle widens towards -x.
    /// </param>
    public static Transform[] AddTriangle(this SceneObject parent, int rows, float gap, float height, float yaw)
    {
        var spots = new List<Transform>();
        for (int row = 0; row < rows; row++)
        {
            for (int i = 0; i <= row; i++)
            {
                var spot = parent.AddSpot(row * gap, (i - row / 2f) * MathF.Abs(gap), yaw);
                spot.LocalPosition += Vector3.UnitY * height;
                spots.Add(spot);
            }
        }
        return [.. spots];
    }

    /// <summary>Adds a white zone on the grass. Its length is measured along x and its width along z.</summary>
    public static PratciseCheckpoint AddZone(
        this SceneObject parent,
        int code,
        float x,
        float z,
        float length,
        float width,
        float height = DefaultZoneHeight
    ) => CreateZone(parent, code, new(x, 0, z), new(length, height, width), isUpright: false);

    /// <summary>Adds a zone that stands upright and faces along x. Its position is the middle of its lower edge.</summary>
    public static PratciseCheckpoint AddUprightZone(
        this SceneObject parent,
        int code,
        Vector3 foot,
        float width,
        float height
    ) => CreateZone(parent, code, foot, new(GoalZoneDepth, height, width), isUpright: true);

    /// <summary>Adds a zone in the mouth of the goal at +x. By default it covers the whole mouth.</summary>
    public static PratciseCheckpoint AddGoalZone(
        this SceneObject parent,
        int code,
        float z = 0,
        float width = PitchDimensions.GoalWidth
    ) =>
        parent.AddUprightZone(
            code,
            new(PitchDimensions.HalfLength + GoalZoneDepth / 2, 0, z),
            width,
            PitchDimensions.GoalHeight
        );

    /// <summary>
    /// Adds an invisible zone in the back of the net at +x. A ball reaches it only after passing through the goal's
    /// mouth.
    /// </summary>
    public static PratciseCheckpoint AddNetZone(this SceneObject parent, int code) =>
        parent
            .AddZone(code, PitchDimensions.HalfLength + 6, 0, 6, PitchDimensions.GoalWidth, PitchDimensions.GoalHeight)
            .MakeInvisible();

    public static PratciseCheckpoint MakeRed(this PratciseCheckpoint zone)
    {
        zone.RedColors();
        return zone;
    }

    /// <summary>Makes the zone invisible. It still reports what enters and leaves it.</summary>
    public static PratciseCheckpoint MakeInvisible(this PratciseCheckpoint zone)
    {
        zone.look.Enabled = false;
        return zone;
    }

    /// <summary>Writes a number or a word flat on the ground of the zone, readable from the usual camera.</summary>
    public static PratciseCheckpoint WithLabel(this PratciseCheckpoint zone, string text, float height = 7)
    {
        const float foreshortening = 1.35f;
        var label = new SceneObject("Label", zone.Transform);
        label.Transform.Rotation = Maths.Rotation(90, 0, 0);
        label.Transform.LocalPosition = new(0, .06f, 0);
        label.Transform.LocalScale = new(1, foreshortening, 1);
        zone.Text = label.Add(LevelEffects.CreateOutlinedText(TextRole.Display, DrawOrder.GroundMarks));
        zone.Text.OutlineWidth = 7;
        zone.Text.Text = text;
        zone.Text.Height = height;
        return zone;
    }

    /// <summary>
    /// Adds three sliding chevrons on the grass. The returned component can fade them, and its object can be moved,
    /// rotated or hidden.
    /// </summary>
    public static Effects AddArrow(this SceneObject parent, float x, float z, float yaw = 90)
    {
        var arrow = parent.AddSpot(x, z, yaw);
        var picture = new SceneObject("Chevrons", arrow);
        picture.Transform.LocalRotation = Maths.Rotation(90, 0, 0);
        var sprite = new GroundArrow
        {
            Texture = chevronTexture.Value,
            Size = new(5, 10),
            Alpha = PratciseCheckpoint.FullOutlineAlpha,
            Order = DrawOrder.GroundMarks,
        };
        return arrow.Object.Add(new Effects { sprite = picture.Add(sprite) });
    }

    /// <summary>Adds four positions for sparks, two on each side of a goal or a finish line.</summary>
    public static Transform[] AddSparkSpots(this SceneObject parent, float x, float z = 0, float apart = 28) =>
        [.. new[] { -.7f, -.5f, .5f, .7f }.Select(side => parent.AddSpot(x, z + side * apart))];

    public static FreeKickStation AddFreeKickStation(
        this SceneObject parent,
        float x,
        float z,
        float yaw = 90,
        bool isArrowOffTarget = false
    )
    {
        var spot = parent.AddSpot(x, z, yaw);
        var toBall = Vector3.Transform(Vector3.UnitZ, Maths.Yaw(FreeKickTakerYaw)) * StadiumEnd.RunUpDistance;
        return new()
        {
            ballPosition = spot,
            playerPosition = spot.Object.AddSpot(-toBall.X, -toBall.Z, FreeKickTakerYaw),
            cameraPosition = spot.Object.AddSpot(-3, -FreeKickCameraDistance, 2),
            IsArrowOffTarget = isArrowOffTarget,
        };
    }

    static PratciseCheckpoint CreateZone(SceneObject parent, int code, Vector3 foot, Vector3 size, bool isUpright)
    {
        var owner = new SceneObject("Zone", parent.Transform) { Layer = Layers.Checkpoint };
        owner.Transform.LocalPosition = foot;
        var zone = new PratciseCheckpoint
        {
            IntData = code,
            box = owner.Add(new BoxCollider { IsTrigger = true }),
            look = owner.Add(
                new ZoneRenderer
                {
                    IsUpright = isUpright,
                    Order = isUpright ? DrawOrder.FloatingObjects : DrawOrder.GroundMarks - 1,
                }
            ),
            ps = LevelEffects.AddBurst(owner),
            panakPrefab = LevelProps.ZoneDummy,
        };
        zone.SetSize(size.X, size.Y, size.Z);
        return owner.Add(zone);
    }

    static void PaintChevrons(Raster canvas)
    {
        for (float tip = 24; tip < canvas.Height - 60; tip += 76)
        {
            Vector2[] line = [new(22, tip + 48), new(canvas.Width / 2f, tip), new(canvas.Width - 22, tip + 48)];
            canvas.Fill(Shapes.Line(line, 36), Colours.DarkBlue);
            canvas.Fill(Shapes.Line(line, 24), Colours.Career);
        }
    }
}
