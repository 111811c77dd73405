namespace Strikora.Content;

/// <summary>The layout of every level, by the level's name in careerPratcises.json.</summary>
static class LevelTemplates
{
    static readonly Dictionary<string, Action<SceneObject>> layoutsByLevelName = new()
    {
        // Basic drills
        ["MovementPratcise"] = MovementPratciseLayout.Build,
        ["ShootingPratcise"] = ShootingPratciseLayout.Build,
        ["PassPratcise"] = PassPratciseLayout.Build,
        ["DribblingPratcise"] = DribblingPratciseLayout.Build,
        ["TacklePratcise"] = TacklePratciseLayout.Build,
        ["AttackingPratcise"] = TwoAgainstTwoLayout.BuildAttacking,
        ["DefendingPratcise"] = TwoAgainstTwoLayout.BuildDefending,
        ["CornerPratcise"] = CornerPratciseLayout.Build,
        ["FreeKickPratcise"] = FreeKickPratciseLayout.Build,
        ["PenaltyPratcise_attacking"] = PenaltyPratciseLayout.BuildPenaltyTaking,
        ["PenaltyPratcise_defending"] = PenaltyPratciseLayout.BuildPenaltySaving,
        ["FreeKickMovingGK"] = FreeKickChallengeLayout.BuildWithDummy,
        ["FreeKickRealGK"] = FreeKickChallengeLayout.BuildWithKeeper,

        // Career: movement
        ["MovementCareer1"] = MovementCareerLayouts.BuildZoneChainLevel,
        ["MovementCareer2"] = MovementCareerLayouts.BuildInvaderLevel,
        ["MovementCareer3"] = MovementCareerLayouts.BuildPatrolLevel,

        // Career: passing
        ["PassCareer1"] = PassCareerLayouts.BuildGateLevel,
        ["PassCareer2"] = PassCareerLayouts.BuildPassDistanceLevel,
        ["PassCareer3"] = PassCareerLayouts.BuildSlidingWallsLevel,
        ["PassCareer4"] = PassCareerLayouts.BuildRotatingBarsLevel,

        // Career: shooting
        ["ShootingCareer1"] = ShootingCareerLayouts.BuildOpenGoalLevel,
        ["ShootingCareer2"] = ShootingCareerLayouts.BuildGoalPartsLevel,
        ["ShootingCareer3"] = ShootingCareerLayouts.BuildMovingTargetLevel,
        ["ShootingCareer4"] = ShootingCareerLayouts.BuildDummyRowLevel,

        // Career: kicks
        ["KicksCareer1"] = KicksCareerLayouts.BuildFreeKickLevel,
        ["KicksCareer2_attacking"] = KicksCareerLayouts.BuildPenaltyTakingLevel,
        ["KicksCareer2_defending"] = KicksCareerLayouts.BuildPenaltySavingLevel,
        ["KicksCareer3"] = KicksCareerLayouts.BuildGoalKickLevel,

        // Career: defence
        ["DefenceCareer1"] = DefenceCareerLayouts.BuildTackleLevel,
        ["DefenceCareer2"] = DefenceCareerLayouts.BuildTwoAgainstTwoWithTackles,
        ["DefenceCareer3"] = DefenceCareerLayouts.BuildSlideLevel,
        ["DefenceCareer4"] = DefenceCareerLayouts.BuildTwoAgainstTwoWithSlides,
        ["DefenceCareer5"] = DefenceCareerLayouts.BuildTwoAgainstTwoWithTacklesAndSlides,

        // Career: tricks
        ["TrickCareer1"] = TrickCareerLayouts.BuildTrickLevel,
        ["TrickCareer2"] = TrickCareerLayouts.BuildSprintLevel,
        ["TrickCareer3"] = TrickCareerLayouts.BuildSprintAndShootLevel,
        ["TrickCareer4"] = TrickCareerLayouts.BuildBeatTheKeeperLevel,

        // Mini-games: the career's special levels
        ["FloorIsLava"] = FloorIsLavaLayout.Build,
        ["Invaders"] = InvadersLayout.Build,
        ["DeathOfWall"] = WallCourseLayouts.BuildDeathOfWall,
        ["SaveTheBall"] = WallCourseLayouts.BuildSaveTheBall,

        // Mini-games: from the free-kick spot
        ["ShootingRangeCareer"] = ShootingGalleryLayouts.BuildBallGame,
        ["PanakShootingCareer"] = ShootingGalleryLayouts.BuildDummyGame,
        ["TargetShootCareer"] = TargetPanelLayouts.BuildFourLightsGame,
        ["TargetShootCareer2"] = TargetPanelLayouts.BuildGlidingTargetGame,
        ["TargetShootCareer3"] = ShootingGalleryLayouts.BuildConeGame,
        ["TargetShootCareer4"] = TargetPanelLayouts.BuildLightTheWallGame,
        ["MiniGoalsCareer"] = KickingGameLayouts.BuildMiniGoalGame,
        ["BowlingCareer"] = KickingGameLayouts.BuildBowlingGame,
        ["BoxShootCareer"] = KickingGameLayouts.BuildBoxGame,

        // Mini-games: courses and races
        ["CrossRaceCareer"] = CrossRaceLayout.Build,
        ["CrossRaceCareer_rival"] = CrossRaceLayout.BuildRaceAgainstRival,
        ["LaneTilesCareer"] = LaneTilesLayout.Build,
        ["ObstacleRunCareer"] = DribblingCourseLayouts.BuildChase,
        ["ObstacleRunCareer2"] = DribblingCourseLayouts.BuildObstacleCourse,
        ["ObstacleFieldRun"] = DribblingCourseLayouts.BuildFieldRun,
        ["EnemyRaceCareer"] = EnemyRaceLayout.Build,

        // Mini-games: gates, circles and duels
        ["CollectCoinsCareer"] = DuelLayouts.BuildCoinGame,
        ["CollectCoinsCareer_duel"] = DuelLayouts.BuildCoinDuel,
        ["OneOnOneCareer"] = DuelLayouts.BuildOneOnOne,
        ["ConesRunCareer"] = ConeGateLayouts.BuildGateRun,
        ["PassCircleCareer"] = ConeGateLayouts.BuildPassingCircle,
        ["DummyKnockCareer"] = ZoneDuelLayouts.BuildDummyGame,
        ["ProtectTheMidCareer"] = ZoneDuelLayouts.BuildCentreDefenceGame,
    };

    public static Template? Find(string name) =>
        layoutsByLevelName.TryGetValue(name, out var build) ? new(name, build) : null;
}
