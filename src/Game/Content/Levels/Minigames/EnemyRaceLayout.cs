using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>
/// Layout of two equal lanes with cones, dummies and rotating bars. The user's lane is the one closer to the camera.
/// </summary>
static class EnemyRaceLayout
{
    const float StartX = -84;
    const float FinishX = 80;
    const float LaneZ = 15.5f;
    const float LineWidth = 2;

    public static void Build(SceneObject root)
    {
        var rivalLane = AddLane(root, LaneZ);
        AddLine(root, CourseZoneCode.Border, -2 * LaneZ);
        AddLine(root, CourseZoneCode.Border, 0);
        AddLine(root, CourseZoneCode.RivalBorder, 2 * LaneZ);

        // Without this border behind the start, the user could run around all obstacles.
        root.AddZone(CourseZoneCode.Border, StartX - 8, 0, LineWidth, 4 * LaneZ).MakeRed();
        root.Add(
            new EnemyRaceCareer
            {
                startPosition = root.AddSpot(StartX, -LaneZ),
                enemyStartPosition = root.AddSpot(StartX, LaneZ),
                cameraTarget = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 9, -LaneZ)],
                obstacles = AddLane(root, -LaneZ),
                enemyObstacles = rivalLane,
                enemyPanaks = [.. rivalLane.OfType<ObstacleDummies>().SelectMany(segment => segment.BadCheckpoints)],
                endCheckpoint = root.AddFinishLine(CourseZoneCode.Finish, FinishX, -LaneZ, 2 * LaneZ - LineWidth),
                enemyEndCheckpoint = root.AddFinishLine(CourseZoneCode.Finish, FinishX, LaneZ, 2 * LaneZ - LineWidth),
                sparks = root.AddSparkSpots(FinishX + 4, -LaneZ, apart: 18),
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

    static void AddLine(SceneObject root, int code, float z) =>
        root.AddZone(code, (StartX + FinishX) / 2, z, FinishX - StartX + 16, LineWidth).MakeRed();
}
