using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layouts of the two courses with gates and of the run across the field.</summary>
static class DribblingCourseLayouts
{
    const float FenceGapWidth = 6;
    const float DefenderZoneSize = 8;

    public static void BuildChase(SceneObject root)
    {
        const int Red = 0;
        const float StartX = -65;
        const float FirstGateX = -36;
        const float GateGap = 25;
        const int Gates = 4;
        const float FinishX = 48;
        root.AddBorders(Red, -PitchDimensions.HalfLength, FinishX + 8, ObstacleRunCareer.CourseEdgeZ);
        root.Add(
            new ObstacleRunCareer
            {
                startPosition = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 10, 0), root.AddArrow(FirstGateX - 6, 6)],
                gates =
                [
                    .. Enumerable
                        .Range(0, Gates)
                        .Select(i => AddGate(root, ObstacleRunCareer.GateZoneCode, FirstGateX + i * GateGap, 12)),
                ],
                checkpoints =
                [
                    .. Enumerable
                        .Range(0, Gates)
                        .Select(i =>
                            root.AddZone(Red, FirstGateX + (i - .5f) * GateGap, 0, DefenderZoneSize, DefenderZoneSize)
                                .MakeRed()
                        ),
                    root.AddFinishLine(ObstacleRunCareer.FinishZoneCode, FinishX, 0, 2 * ObstacleRunCareer.CourseEdgeZ),
                ],
            }
        );
    }

    public static void BuildObstacleCourse(SceneObject root)
    {
        const float StartX = -84;
        const float FinishX = 80;
        const float RotorX = 62;
        const float Edge = ObstacleRunCareer2.CourseEdgeZ;
        var slalom = root.AddGroup(-8, 0);
        var path = root.AddGroup(30, 0);
        var rotor = root.AddRotor(CourseZoneCode.Penalty, RotorX, 0);
        root.AddBorders(CourseZoneCode.Border, -PitchDimensions.HalfLength, FinishX + 8, Edge);
        root.Add(
            new ObstacleRunCareer2
            {
                startPosition = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 8, 0), root.AddArrow(-61, 0)],
                gates = [.. ((float[])[-69, -53, -37]).Select(x => AddGate(root, CourseZoneCode.Used, x, 8))],
                slalom = slalom.Transform,
                verticalPath = path.Transform,
                rotatingColliders = rotor,
                badCheckpoints =
                [
                    .. rotor.Object.GetAllInChildren<PratciseCheckpoint>(),
                    .. AddFence(slalom, -14, gapZ: -5),
                    .. AddFence(slalom, 0, gapZ: 5),
                    .. AddFence(slalom, 14, gapZ: -5),
                    .. AddFence(path, -6, gapZ: 6),
                    .. AddFence(path, 7, gapZ: -6),
                ],
                goodCheckpoints =
                [
                    AddRewardZone(slalom, -14, -5),
                    AddRewardZone(slalom, 0, 5),
                    AddRewardZone(slalom, 14, -5),
                    AddRewardZone(path, .5f, 0),
                    AddRewardZone(root, RotorX - 2, 4),
                    AddRewardZone(root, RotorX + 2, -4),
                ],
                finish = root.AddFinishLine(CourseZoneCode.Finish, FinishX, 0, 2 * Edge),
                panak = root.AddProp("dummy_blue", Vector3.Zero, yaw: 90).Transform,
                sparks = root.AddSparkSpots(FinishX + 4),
            }
        );
    }

    public static void BuildFieldRun(SceneObject root)
    {
        const float StartX = -76;
        const float FinishX = 72;
        const float Edge = ObstacleFieldRun.MaxDummyDistanceFromCentre - 2;

        // The rows of dummies are spaced so that a player who only sprints straight ahead probably hits at least two of
        // them.
        float[] tracks = [-58, -34, -15, 14, 44, 66];
        root.AddBorders(CourseZoneCode.Border, -PitchDimensions.HalfLength, FinishX + 8, Edge);
        foreach (float x in tracks)
        {
            root.AddRail(x, 2 * Edge);
        }
        root.Add(
            new ObstacleFieldRun
            {
                startPosition = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 12, 0), root.AddArrow(-46, 0)],
                panaks = [.. tracks.Select(x => AddDummyRow(root, x))],
                finish = root.AddFinishLine(CourseZoneCode.Finish, FinishX, 0, 2 * Edge),
                sparks = root.AddSparkSpots(FinishX + 4),
            }
        );
    }

    /// <summary>Adds three dummies side by side, since a player would too often get past a single one by chance.</summary>
    static Target AddDummyRow(SceneObject root, float x)
    {
        const float Gap = 2.4f;
        var middle = root.AddSlidingDummy(x);
        middle.Object.GetInChildren<PratciseCheckpoint>()!.SetSize(3 * Gap, 10, Gap);
        middle.Object.AddProp(PropModels.Dummy, new(Gap, 0, 0));
        middle.Object.AddProp(PropModels.Dummy, new(-Gap, 0, 0));
        return middle;
    }

    static CourseGate AddGate(SceneObject root, int code, float x, float width)
    {
        var opening = root.AddZone(code, x, 0, 3, width);
        opening.Object.AddProp("cone", new(0, 1.5f, width / 2)).Transform.LocalScale = new(1.5f);
        opening.Object.AddProp("cone", new(0, 1.5f, -width / 2)).Transform.LocalScale = new(1.5f);
        return new(opening, root.AddZone(0, x, 0, 1, 1), root.AddZone(0, x, 0, 1, 1));
    }

    /// <summary>Adds boards across the whole lane, except for one narrow gap.</summary>
    static PratciseCheckpoint[] AddFence(SceneObject parent, float x, float gapZ) =>
        [
            AddBarrier(parent, x, from: -ObstacleRunCareer2.CourseEdgeZ, to: gapZ - FenceGapWidth / 2),
            AddBarrier(parent, x, from: gapZ + FenceGapWidth / 2, to: ObstacleRunCareer2.CourseEdgeZ),
        ];

    /// <summary>Adds red boards across part of the lane, in a zone that the player must avoid.</summary>
    static PratciseCheckpoint AddBarrier(SceneObject parent, float x, float from, float to)
    {
        const float BoardGap = 3.4f;
        float width = to - from;
        var zone = parent.AddZone(CourseZoneCode.Penalty, x, (from + to) / 2, 3, width).MakeRed();
        int boards = (int)(width / BoardGap);
        for (int i = 0; i < boards; i++)
        {
            float z = ((i + .5f) / boards - .5f) * width;
            zone.Object.AddProp("blockade", new(0, 0, z), yaw: 90);
        }
        return zone;
    }

    static PratciseCheckpoint AddRewardZone(SceneObject parent, float x, float z) =>
        parent.AddZone(CourseZoneCode.Reward, x, z, 4, 4).WithLabel("100", 2);
}
