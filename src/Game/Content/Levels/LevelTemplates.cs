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
        ["MovementCareer1"] = MovementCareerLayouts.ZoneChain,
        ["MovementCareer2"] = MovementCareerLayouts.Invaders,
        ["MovementCareer3"] = MovementCareerLayouts.Patrols,

        // Career: passing
        ["PassCareer1"] = PassCareerLayouts.Gate,
        ["PassCareer2"] = PassCareerLayouts.Distances,
        ["PassCareer3"] = PassCareerLayouts.Walls,
        ["PassCareer4"] = PassCareerLayouts.Rotor,

        // Career: shooting
        ["ShootingCareer1"] = ShootingCareerLayouts.OpenGoal,
        ["ShootingCareer2"] = ShootingCareerLayouts.GreenPart,
        ["ShootingCareer3"] = ShootingCareerLayouts.WanderingTarget,
        ["ShootingCareer4"] = ShootingCareerLayouts.Dummies,

        // Career: kicks
        ["KicksCareer1"] = KicksCareerLayouts.FreeKick,
        ["KicksCareer2_attacking"] = KicksCareerLayouts.TakePenalties,
        ["KicksCareer2_defending"] = KicksCareerLayouts.KeepPenalties,
        ["KicksCareer3"] = KicksCareerLayouts.GoalKick,

        // Career: defence
        ["DefenceCareer1"] = DefenceCareerLayouts.Tackle,
        ["DefenceCareer2"] = DefenceCareerLayouts.TacklePair,
        ["DefenceCareer3"] = DefenceCareerLayouts.Slide,
        ["DefenceCareer4"] = DefenceCareerLayouts.SlidePair,
        ["DefenceCareer5"] = DefenceCareerLayouts.LastStand,

        // Career: tricks
        ["TrickCareer1"] = TrickCareerLayouts.Trick,
        ["TrickCareer2"] = TrickCareerLayouts.Sprint,
        ["TrickCareer3"] = TrickCareerLayouts.SprintAndShoot,
        ["TrickCareer4"] = TrickCareerLayouts.BeatTheKeeper,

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
        ["ProtectTheMidCareer"] = ZoneDuelLayouts.BuildCentre,
    };

    public static Template? Find(string name) => layouts.TryGetValue(name, out var build) ? new(name, build) : null;
}
