namespace Strikora.Content;

/// <summary>Every scene of the game by its build number.</summary>
public static class GameScenes
{
    public const int First = 0;

    public static void Define()
    {
        Scenes.Define(First, "Start", StartScene.Build);
        Scenes.Define(Core.SceneMainMenu, "MainMenu", MainMenuScene.Build);
        Scenes.Define(Core.SceneMain, "Match", MatchScene.Build);
        Scenes.Define(Core.SceneMainBg, "MenuBackground", MenuBackgroundScene.Build);
        Scenes.Define(Core.SceneMatchDay, "MatchDay", MatchDayScene.Build);
        Scenes.Define(Core.ScenePratcise, "Practice", PratciseScene.Build);
        Scenes.Define(Core.SceneCrowd, "Crowd", CrowdScene.Build);
        Scenes.Define(Core.SceneStadionKingdom, "Bowl", StadiumScene.BuildBowl);
        Scenes.Define(Core.SceneStadionDruhy, "TownGround", StadiumScene.BuildTownStadium);
        Scenes.Define(Core.SceneCrowdDruhy, "TownCrowd", CrowdScene.Build);
        Scenes.Define(Core.SceneMainMenuRewardScreen, "RewardScreen", RewardScreenLayout.Build);
        Scenes.Define(Core.SceneTrophyRoom, "TrophyRoom", TrophyRoomLayout.Build);
        Scenes.Define(Core.SceneLevelUp, "LevelUp", PromotionLayout.BuildLevelUp);
        Scenes.Define(Core.SceneDivisionUp, "DivisionUp", PromotionLayout.BuildDivisionUp);
        Scenes.Define(Core.SceneSplash, "Splash", SplashScene.Build);
        Scenes.Define(Core.SceneMainTest, "MatchTest", MatchScene.Build);
    }
}
