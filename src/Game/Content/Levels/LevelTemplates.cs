namespace Strikora.Content;

/// <summary>The layout of every level, by the name in careerPratcises.json.</summary>
static class LevelTemplates
{
    static readonly Dictionary<string, Action<SceneObject>> layouts = new()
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
        ["PenaltyPratcise_attacking"] = PenaltyPratciseLayout.BuildAttacking,
        ["PenaltyPratcise_defending"] = PenaltyPratciseLayout.BuildDefending,
        ["FreeKickMovingGK"] = FreeKickChallengeLayout.BuildWithDummy,
        ["FreeKickRealGK"] = FreeKickChallengeLayout.BuildWithKeeper,

        // Career: movement
        ["MovementCareer1"] = MovementCareerLayouts.BuildZoneChain,
        ["MovementCareer2"] = MovementCareerLayouts.BuildInvaders,
        ["MovementCareer3"] = MovementCareerLayouts.BuildPatrols,

        // Career: passing
        ["PassCareer1"] = PassCareerLayouts.BuildGate,
        ["PassCareer2"] = PassCareerLayouts.BuildDistances,
        ["PassCareer3"] = PassCareerLayouts.BuildWalls,
        ["PassCareer4"] = PassCareerLayouts.BuildRotor,

        // Career: shooting
        ["ShootingCareer1"] = ShootingCareerLayouts.BuildOpenGoal,
        ["ShootingCareer2"] = ShootingCareerLayouts.BuildGreenPart,
        ["ShootingCareer3"] = ShootingCareerLayouts.BuildMovingTarget,
        ["ShootingCareer4"] = ShootingCareerLayouts.BuildDummies,

        // Career: kicks
        ["KicksCareer1"] = KicksCareerLayouts.BuildFreeKick,
        ["KicksCareer2_attacking"] = KicksCareerLayouts.BuildPenaltyTaking,
        ["KicksCareer2_defending"] = KicksCareerLayouts.BuildPenaltySaving,
        ["KicksCareer3"] = KicksCareerLayouts.BuildGoalKick,

        // Career: defence
        ["DefenceCareer1"] = DefenceCareerLayouts.BuildTackle,
        ["DefenceCareer2"] = DefenceCareerLayouts.BuildTacklePair,
        ["DefenceCareer3"] = DefenceCareerLayouts.BuildSlide,
        ["DefenceCareer4"] = DefenceCareerLayouts.BuildSlidePair,
        ["DefenceCareer5"] = DefenceCareerLayouts.BuildTackleOrSlidePair,

        // Career: tricks
        ["TrickCareer1"] = TrickCareerLayouts.BuildTrick,
        ["TrickCareer2"] = TrickCareerLayouts.BuildSprint,
        ["TrickCareer3"] = TrickCareerLayouts.BuildSprintAndShoot,
        ["TrickCareer4"] = TrickCareerLayouts.BuildBeatTheKeeper,

        // Mini-games: the career's special levels
        ["FloorIsLava"] = FloorIsLavaLayout.Build,
        ["Invaders"] = InvadersLayout.Build,
        ["DeathOfWall"] = WallCourseLayouts.BuildDeathOfWall,
        ["SaveTheBall"] = WallCourseLayouts.BuildSaveTheBall,

        // Mini-games: from the free-kick spot
        ["ShootingRangeCareer"] = GalleryLayouts.BuildBalls,
        ["PanakShootingCareer"] = GalleryLayouts.BuildDummies,
        ["TargetShootCareer"] = PanelLayouts.BuildFourLights,
        ["TargetShootCareer2"] = PanelLayouts.BuildGlidingTarget,
        ["TargetShootCareer3"] = GalleryLayouts.BuildCones,
        ["TargetShootCareer4"] = PanelLayouts.BuildLightTheWall,
        ["MiniGoalsCareer"] = KickingGameLayouts.BuildMiniGoals,
        ["BowlingCareer"] = KickingGameLayouts.BuildBowling,
        ["BoxShootCareer"] = KickingGameLayouts.BuildBoxes,

        // Mini-games: courses and races
        ["CrossRaceCareer"] = CrossRaceLayout.Build,
        ["CrossRaceCareer_rival"] = CrossRaceLayout.BuildRace,
        ["LaneTilesCareer"] = LaneTilesLayout.Build,
        ["ObstacleRunCareer"] = DribblingCourseLayouts.BuildChase,
        ["ObstacleRunCareer2"] = DribblingCourseLayouts.BuildObstacleCourse,
        ["ObstacleFieldRun"] = DribblingCourseLayouts.BuildFieldRun,
        ["EnemyRaceCareer"] = EnemyRaceLayout.Build,

        // Mini-games: gates, circles and duels
        ["CollectCoinsCareer"] = DuelLayouts.BuildCoins,
        ["CollectCoinsCareer_duel"] = DuelLayouts.BuildCoinDuel,
        ["OneOnOneCareer"] = DuelLayouts.BuildOneOnOne,
        ["ConesRunCareer"] = ConeGateLayouts.BuildRun,
        ["PassCircleCareer"] = ConeGateLayouts.BuildCircle,
        ["DummyKnockCareer"] = ZoneDuelLayouts.BuildDummies,
        ["ProtectTheMidCareer"] = ZoneDuelLayouts.BuildCentreDefence,
    };

    public static Template? Find(string name) => layouts.TryGetValue(name, out var build) ? new(name, build) : null;
}
