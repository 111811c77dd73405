using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>The two gate courses and the field run.</summary>
static class DribblingCourseLayouts
{
    public static void BuildChase(SceneObject root)
    {
        const int Red = 0;
        const float StartX = -65;
        const float FirstGateX = -45;
        const float GateGap = 27;
        const int Gates = 4;
        const float FinishX = 44;
        root.AddBorders(Red, StartX - 12, FinishX + 8, ObstacleRunCareer.Edge);
        root.Add(
            new ObstacleRunCareer
            {
                startPosition = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 10, 0), root.AddArrow(FirstGateX + 8, 6)],
                gates =
                [
                    .. Enumerable
                        .Range(0, Gates)
                        .Select(i => AddGate(root, ObstacleRunCareer.GatePassed, FirstGateX + i * GateGap, 12)),
                ],
                checkpoints =
                [
                    .. Enumerable
                        .Range(0, Gates - 1)
                        .Select(i => root.AddZone(Red, FirstGateX + (i + .5f) * GateGap, 0, 7, 7).Red()),
                    root.AddFinishLine(ObstacleRunCareer.Finish, FinishX, 0, 2 * ObstacleRunCareer.Edge),
                ],
                sparks = root.AddSparks(FinishX + 4),
            }
        );
    }

    public static void BuildObstacleCourse(SceneObject root)
    {
        const float StartX = -84;
        const float FinishX = 84;
        const float Edge = ObstacleRunCareer2.Edge;
        var slalom = root.AddSpot(-8, 0, yaw: 0).Object;
        var path = root.AddSpot(30, 0, yaw: 0).Object;
        var rotor = root.AddRotor(CourseCode.Penalty, 62, 0);
        root.AddBorders(CourseCode.Border, StartX - 8, FinishX + 8, Edge);
        root.Add(
            new ObstacleRunCareer2
            {
                startPosition = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 8, 0), root.AddArrow(-61, 0)],
                gates = [.. ((float[])[-69, -53, -37]).Select(x => AddGate(root, CourseCode.Used, x, 8))],
                slalom = slalom.Transform,
                verticalPath = path.Transform,
                rotatingColliders = rotor,
                badCheckpoints =
                [
                    .. rotor.Object.AllInChildren<PratciseCheckpoint>(),
                    AddBarrier(slalom, -14, from: -1, to: Edge),
                    AddBarrier(slalom, 0, from: -Edge, to: 1),
                    AddBarrier(slalom, 14, from: -1, to: Edge),
                    AddBarrier(path, -6, from: -Edge, to: 5),
                    AddBarrier(path, 7, from: -5, to: Edge),
                ],
                goodCheckpoints =
                [
                    AddBonus(slalom, -14, -9),
                    AddBonus(slalom, 0, 9),
                    AddBonus(slalom, 14, -9),
                    AddBonus(path, .5f, 0),
                    AddBonus(root, 56, 6),
                    AddBonus(root, 68, -6),
                ],
                finish = root.AddFinishLine(CourseCode.Finish, FinishX, 0, 2 * Edge),
                panak = root.AddProp("dummy_blue", Vector3.Zero, yaw: 90).Transform,
                sparks = root.AddSparks(FinishX + 4),
            }
        );
    }

    public static void BuildFieldRun(SceneObject root)
    {
        const float StartX = -76;
        const float FinishX = 72;
        const float Edge = ObstacleFieldRun.Reach - 2;
        float[] tracks = [-52, -30, -8, 14, 34, 54];
        root.AddBorders(CourseCode.Border, StartX - 10, FinishX + 8, Edge);
        foreach (float x in tracks)
        {
            root.AddRail(x, 2 * Edge);
        }
        root.Add(
            new ObstacleFieldRun
            {
                startPosition = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 12, 0), root.AddArrow(-41, 0)],
                panaks = [.. tracks.Select(x => AddDummyRow(root, x))],
                finish = root.AddFinishLine(CourseCode.Finish, FinishX, 0, 2 * Edge),
                sparks = root.AddSparks(FinishX + 4),
            }
        );
    }

    /// <summary>Three abreast: a single dummy is too easily missed by chance.</summary>
    static Target AddDummyRow(SceneObject root, float x)
    {
        const float Gap = 2.4f;
        var middle = root.AddSlidingDummy(x);
        middle.Object.GetInChildren<PratciseCheckpoint>()!.SetSize(3 * Gap, 10, Gap);
        middle.Object.AddProp("dummy", new(Gap, 0, 0));
        middle.Object.AddProp("dummy", new(-Gap, 0, 0));
        return middle;
    }

    static CourseGate AddGate(SceneObject root, int code, float x, float width)
    {
        var opening = root.AddZone(code, x, 0, 3, width);
        opening.Object.AddProp("cone", new(0, 1.5f, width / 2)).Transform.LocalScale = new(1.5f);
        opening.Object.AddProp("cone", new(0, 1.5f, -width / 2)).Transform.LocalScale = new(1.5f);
        return new(opening, root.AddZone(0, x, 0, 1, 1), root.AddZone(0, x, 0, 1, 1));
    }

    /// <summary>A penalty zone across part of the lane, with red boards on it.</summary>
    static PratciseCheckpoint AddBarrier(SceneObject stretch, float x, float from, float to)
    {
        const float BoardGap = 4;
        float width = to - from;
        var zone = stretch.AddZone(CourseCode.Penalty, x, (from + to) / 2, 3, width).Red();
        for (float z = (BoardGap - width) / 2; z < width / 2; z += BoardGap)
        {
            zone.Object.AddProp("blockade", new(0, 0, z), yaw: 90);
        }
        return zone;
    }

    static PratciseCheckpoint AddBonus(SceneObject parent, float x, float z) =>
        parent.AddZone(CourseCode.Reward, x, z, 5, 5).Labelled("100", 2);
}
