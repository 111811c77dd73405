namespace Strikora.Content;

/// <summary>The layout of every level, by the name that its practice gives in careerPratcises.json.</summary>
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

        // Career: passing

        // Career: shooting

        // Career: kicks

        // Career: defence

        // Career: tricks

        // Mini-games: the career's specials

        // Mini-games: from the free-kick spot

        // Mini-games: courses and races

        // Mini-games: gates, circles and duels
    };

    public static Template? Find(string name) => layouts.TryGetValue(name, out var build) ? new(name, build) : null;
}
