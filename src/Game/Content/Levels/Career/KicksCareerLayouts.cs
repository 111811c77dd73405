using Strikora.CareerLevels;

namespace Strikora.Content;

/// <summary>Layouts of the career's set pieces.</summary>
static class KicksCareerLayouts
{
    /// <summary>The first set piece of the career. Its wall is short and leaves both corners of the goal open.</summary>
    public static void BuildFreeKickLevel(SceneObject root) =>
        root.Add(
            new KicksCareer1
            {
                station = root.AddFreeKickStation(66, 0),
                panaciPosition = root.AddWall(0, 0, dummies: 2),
                pc = root.AddGoalZone(0),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );

    public static void BuildPenaltyTakingLevel(SceneObject root) => BuildPenaltyLevel(root, isAttacking: true);

    public static void BuildPenaltySavingLevel(SceneObject root) => BuildPenaltyLevel(root, isAttacking: false);

    /// <summary>Each target lies farther up the pitch than the one before, and is smaller.</summary>
    public static void BuildGoalKickLevel(SceneObject root)
    {
        var sparks = root.AddGroup(0, 0);
        root.Add(
            new KicksCareer3
            {
                station = root.AddFreeKickStation(84, 0, yaw: -90),
                targets = new()
                {
                    checkpoints = [Target(22, size: 15), Target(10, size: 11), Target(-2, size: 9)],
                    sparksParent = sparks.Transform,
                },
                sparks = sparks.AddSparkSpots(0, apart: 18),
            }
        );

        PratciseCheckpoint Target(float x, float size) =>
            root.AddZone(1, x, 0, size, size, LevelMarks.TallZoneHeight).WithCones().WithUprightMark();
    }

    static void BuildPenaltyLevel(SceneObject root, bool isAttacking) =>
        root.Add(
            new KicksCareer2 { isAttackingMode = isAttacking, sparks = root.AddSparkSpots(PitchDimensions.HalfLength) }
        );
}
