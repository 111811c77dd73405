using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>A cross race with the parts that no level of the game uses: the two trails of coins, and a rival.</summary>
static class RivalRaceScene
{
    const float StartX = -40;
    const float FinishX = 40;
    const float FirstX = -16;
    const float SecondX = 16;
    const float LaneZ = 14;

    [DevelopmentScene("race with a rival")]
    static void Open(Scene scene)
    {
        Scenes.Define(Core.ScenePratcise, "Practice", BuildGround);
        LevelNode.All.First(node => node.Practice.Data == nameof(CrossRaceCareer)).Choose();
        GameInfo.Instance.IsLevelsDebug = true;
        Scenes.Load(Core.ScenePratcise);
    }

    static void BuildGround(Scene scene)
    {
        PratciseScene.Build(scene);
        scene.Find<PratciseGame>()!.findLevel = name => new Template(name, BuildRace);
    }

    static void BuildRace(SceneObject root) =>
        root.Add(
            new CrossRaceCareer
            {
                startPosition = root.AddSpot(StartX, -LaneZ),
                cameraTarget = root.AddSpot(StartX, 0),
                arrows = [],
                obstacles = [root.AddAroundConesSegment(FirstX, -LaneZ), root.AddCoinRunSegment(SecondX, -LaneZ)],
                endCheckpoint = AddFinish(root, -LaneZ),
                sparkle = LevelEffects.AddBurst(root),
                enemyLane = new(
                    root.AddSpot(StartX, LaneZ),
                    [root.AddConeSegment(FirstX, LaneZ), root.AddAroundConesSegment(SecondX, LaneZ)],
                    AddFinish(root, LaneZ)
                ),
            }
        );

    static PratciseCheckpoint AddFinish(SceneObject root, float z) =>
        root.AddFinishLine(CourseCode.Finish, FinishX, z, CourseSegments.Width);
}
