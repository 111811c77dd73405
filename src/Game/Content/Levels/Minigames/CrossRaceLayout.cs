using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Five segments in one lane, with a reward off the straight line between some of them.</summary>
static class CrossRaceLayout
{
    const float StartX = -86;
    const float FinishX = 84;
    const float EndX = 94;
    const float LineWidth = 2;
    const float BorderZ = CourseSegments.Width / 2 + LineWidth;

    public static void Build(SceneObject root)
    {
        root.AddZone(CourseCode.Border, 0, BorderZ, 2 * EndX, LineWidth, LevelMarks.Tall).Red();
        root.AddZone(CourseCode.Border, 0, -BorderZ, 2 * EndX, LineWidth, LevelMarks.Tall).Red();
        root.AddZone(CourseCode.Border, EndX, 0, LineWidth, 2 * BorderZ, LevelMarks.Tall).Red();
        root.AddZone(CrossRaceCareer.LaneEnd, -EndX, 0, LineWidth, 2 * BorderZ).Red();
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
                    AddCoins(root),
                    root.AddRewardSegment(17, 8),
                    root.AddRotatorSegment(31, 0),
                    root.AddMinigoalSegment(62, 0),
                ],
                endCheckpoint = root.AddFinishLine(CourseCode.Finish, FinishX, 0, CourseSegments.Width),
                maxScore = 1000,
                sparkle = LevelEffects.AddBurst(root),
                sparks = root.AddSparks(FinishX + 4, apart: 18),
            }
        );
    }

    /// <summary>Now a heap, now a trail, now a slalom: nobody knows before he is there.</summary>
    static Obstacle AddCoins(SceneObject root) =>
        Chance.Range(0, 3) switch
        {
            0 => root.AddCoinSegment(0, 0),
            1 => root.AddCoinRunSegment(0, 0),
            _ => root.AddAroundConesSegment(0, 0),
        };
}
