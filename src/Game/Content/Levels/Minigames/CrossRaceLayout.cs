using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>
/// Layouts of a race through a lane of obstacles. Between some obstacles, a reward lies beside the direct path.
/// </summary>
static class CrossRaceLayout
{
    const float StartX = -86;
    const float FinishX = 84;
    const float LaneEndX = 94;
    const float BorderWidth = 2;
    const float BorderZ = CourseSegments.Width / 2 + BorderWidth;

    public static void Build(SceneObject root)
    {
        AddBorders(root, -BorderZ, BorderZ);
        root.Add(
            new CrossRaceCareer
            {
                startPosition = root.AddSpot(StartX, 0),
                cameraTarget = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 8, 2, yaw: 75)],
                obstacles =
                [
                    root.AddConeSegment(-62, 0),
                    root.AddRewardSegment(-46, 6),
                    root.AddDummySegment(-31, 0),
                    root.AddRewardSegment(-16, -7),
                    AddRandomCoinSegment(root),
                    root.AddRewardSegment(17, 8),
                    root.AddRotatorSegment(31, 0),
                    root.AddMinigoalSegment(62, 0),
                ],
                endCheckpoint = AddFinish(root, 0),
                maxScore = 1000,
                rewardParticles = LevelEffects.AddBurst(root),
                sparks = root.AddSparkSpots(FinishX + 4, apart: 18),
            }
        );
    }

    /// <summary>Builds the race against a rival, who runs the same course in a second lane.</summary>
    public static void BuildRaceAgainstRival(SceneObject root)
    {
        AddBorders(root, -2 * BorderZ, 0, 2 * BorderZ);
        root.Add(
            new CrossRaceCareer
            {
                startPosition = root.AddSpot(StartX, -BorderZ),
                cameraTarget = root.AddSpot(StartX, 0),
                arrows = [root.AddArrow(StartX + 8, 2 - BorderZ, yaw: 75)],
                obstacles = AddRaceLane(root, -BorderZ),
                endCheckpoint = AddFinish(root, -BorderZ),
                maxScore = 1100,
                rewardParticles = LevelEffects.AddBurst(root),
                sparks = root.AddSparkSpots(FinishX + 4, -BorderZ, apart: 18),
                enemyLane = new(root.AddSpot(StartX, BorderZ), AddRaceLane(root, BorderZ), AddFinish(root, BorderZ)),
            }
        );
    }

    static Obstacle[] AddRaceLane(SceneObject root, float z) =>
        [
            root.AddConeSegment(-62, z),
            root.AddRewardSegment(-46, z + 6),
            root.AddDummySegment(-31, z),
            root.AddRewardSegment(-16, z - 7),
            root.AddAroundConesSegment(0, z),
            root.AddRewardSegment(17, z + 8),
            root.AddRotatorSegment(31, z),
            root.AddConeSegment(62, z),
        ];

    /// <summary>Adds red lines along the lanes and across their ends.</summary>
    static void AddBorders(SceneObject root, params float[] borderPositionsZ)
    {
        float width = borderPositionsZ[^1] - borderPositionsZ[0];
        foreach (float z in borderPositionsZ)
        {
            root.AddZone(CourseZoneCode.Border, 0, z, 2 * LaneEndX, BorderWidth, LevelMarks.TallZoneHeight).MakeRed();
        }
        root.AddZone(CourseZoneCode.Border, LaneEndX, 0, BorderWidth, width, LevelMarks.TallZoneHeight).MakeRed();
        root.AddZone(CrossRaceCareer.BehindStartZoneCode, -LaneEndX, 0, BorderWidth, width).MakeRed();
    }

    static PratciseCheckpoint AddFinish(SceneObject root, float z) =>
        root.AddFinishLine(CourseZoneCode.Finish, FinishX, z, CourseSegments.Width);

    /// <summary>Adds one of three coin segments at random, so that the player can't know the task in advance.</summary>
    static Obstacle AddRandomCoinSegment(SceneObject root) =>
        GameRandom.Range(0, 3) switch
        {
            0 => root.AddCoinSegment(0, 0),
            1 => root.AddCoinRunSegment(0, 0),
            _ => root.AddAroundConesSegment(0, 0),
        };
}
