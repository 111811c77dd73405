using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>
/// Layout of two equal lanes with cones, dummies and rotating bars. The user's lane is the one closer to the camera.
/// </summary>
static class EnemyRaceLayout
{
    const float StartX = -84;
    const float FinishX = 80;
    const float LaneCentreZ = 15.5f;
    const float BorderWidth = 2;

    public static void Build(SceneObject root)
    {
        var rivalLane = AddLane(root, LaneCentreZ);
        AddBorder(root, CourseZoneCode.Border, -2 * LaneCentreZ);
        AddBorder(root, CourseZoneCode.Border, 0);
        AddBorder(root, CourseZoneCode.RivalBorder, 2 * LaneCentreZ);

        // Without this border behind the start, the user could run around all obstacles.
        root.AddZone(CourseZoneCode.Border, StartX - 8, 0, BorderWidth, 4 * LaneCentreZ).MakeRed();
        root.Add(
            new EnemyRaceCareer
            {
                startPosition = root.AddSpot(StartX, -LaneCentreZ),
                enemyStartPosition = root.AddSpot(StartX, LaneCentreZ),
                cameraTarget = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 9, -LaneCentreZ)],
                obstacles = AddLane(root, -LaneCentreZ),
                enemyObstacles = rivalLane,
                enemyPanaks = [.. rivalLane.OfType<ObstacleDummies>().SelectMany(segment => segment.BadCheckpoints)],
                endCheckpoint = root.AddFinishLine(
                    CourseZoneCode.Finish,
                    FinishX,
                    -LaneCentreZ,
                    2 * LaneCentreZ - BorderWidth
                ),
                enemyEndCheckpoint = root.AddFinishLine(
                    CourseZoneCode.Finish,
                    FinishX,
                    LaneCentreZ,
                    2 * LaneCentreZ - BorderWidth
                ),
                sparks = root.AddSparkSpots(FinishX + 4, -LaneCentreZ, apart: 18),
            }
        );
    }

    static Obstacle[] AddLane(SceneObject root, float z) =>
        [
            root.AddConeSegment(-62, z, rewards: false),
            root.AddDummySegment(-31, z),
            root.AddRotatorSegment(0, z),
            root.AddConeSegment(30, z, rewards: false),
            root.AddDummySegment(60, z, dummies: 4),
        ];

    static void AddBorder(SceneObject root, int code, float z) =>
        root.AddZone(code, (StartX + FinishX) / 2, z, FinishX - StartX + 16, BorderWidth).MakeRed();
}
