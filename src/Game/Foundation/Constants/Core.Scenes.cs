namespace Strikora.Foundation;

/// <summary>The scenes' numbers.</summary>
public static partial class Core
{
    public const int
        SceneMainMenu = 1,
        /// <summary>The match.</summary>
        SceneMain = 2,
        /// <summary>What one sees while a match returns to the menu.</summary>
        SceneMainBg = 3,
        SceneMatchDay = 4,
        SceneCrowd = 5,
        SceneMainMenuRewardScreen = 6,
        ScenePratcise = 7,
        SceneStadionKingdom = 8,
        SceneTrophyRoom = 9,
        SceneLevelUp = 10,
        SceneStadionDruhy = 11,
        SceneCrowdDruhy = 12,
        SceneDivisionUp = 13,
        SceneSplash = 14,
        /// <summary>A match for trying things out.</summary>
        SceneMainTest = 15;

    // Additive scenes in place of a mode screen that has no template.
    public const int
        SubSceneSeason = 14,
        SubSceneTournament = 15,
        SubSceneCareerBasics = 0,
        SubSceneCareerDailyChallenge = 0,
        SubSceneCareerCopa = 0,
        SubSceneCareerLoC = 0,
        SubSceneQuickMatch = 0,
        SubSceneCareerEuro = 0;
}
