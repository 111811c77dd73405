using Strikora.CareerLevels;

namespace Strikora.Content;

/// <summary>
/// Layouts in which attackers run towards the goal at -x. The defenders have less room in each later level.
/// </summary>
static class DefenceCareerLayouts
{
    public static void BuildTackle(SceneObject root) =>
        root.Add(
            new DefenceCareer1
            {
                playerPos = root.AddSpot(-38, -36),
                attackerPos = root.AddSpot(8, 0, yaw: -90),
                targetZone = root.AddZone(1, -52, 0, 8, 44).WithCones(),
            }
        );

    public static void BuildSlide(SceneObject root)
    {
        root.AddBorders(StopTheDribbler.ForbiddenZoneCode, -46, 40, halfWidth: 25);
        root.Add(
            new DefenceCareer3
            {
                playerPos = root.AddSpot(-12, 0),
                attackerPos = root.AddSpot(28, 0, yaw: -90),
                targetZone = root.AddZone(1, -42, 0, 8, 50),
            }
        );
    }

    /// <summary>
    /// The attackers' paths cross. The user's defender starts beside the zone, so running straight at the ball takes
    /// too long: the defender has to cut off the attacker who has it.
    /// </summary>
    public static void BuildTacklePair(SceneObject root) =>
        root.Add(
            new DefenceCareer2
            {
                positions = [root.AddSpot(-54, -41), root.AddSpot(-84, -10)],
                enemyPositions = AddAttackerSpots(root, -6, apart: -42),
                pratciseCheckpoint = root.AddZone(1, -82, 0, 32, 44).WithCones(),
                goal = AddGoal(root),
            }
        );

    public static void BuildSlidePair(SceneObject root)
    {
        root.AddConeLine(new(-40, 30), new(32, 30));
        root.AddConeLine(new(-40, -30), new(32, -30));
        root.Add(
            new DefenceCareer4
            {
                // The user's defender starts deep in the zone and the other one far outside. If the other one were
                // closer, the attackers would pass to where that defender wins the ball, whatever the user does.
                positions = [root.AddSpot(-58, 6), root.AddSpot(-84, 40)],
                enemyPositions = AddAttackerSpots(root, 12, apart: 2),
                pratciseCheckpoint = root.AddZone(1, -56, 0, 32, 60),
                goal = AddGoal(root),
            }
        );
    }

    /// <summary>
    /// Rows of cones lead from the attackers to the corners of the zone, and the defenders start outside these rows.
    /// The second attacker starts farther back, which leaves time to win a ball that is passed there.
    /// </summary>
    public static void BuildTackleOrSlidePair(SceneObject root)
    {
        root.AddConeLine(new(-66, 28), new(-6, 18));
        root.AddConeLine(new(-66, -28), new(-6, -18));
        root.Add(
            new DefenceCareer5
            {
                positions = [root.AddSpot(-73, -42), root.AddSpot(-62, -42)],
                enemyPositions = [root.AddSpot(4, 4, yaw: -90), root.AddSpot(28, -4, yaw: -90)],
                pratciseCheckpoint = root.AddZone(1, -83, 0, 34, 56),
                goal = AddGoal(root),
            }
        );
    }

    static Transform[] AddAttackerSpots(SceneObject root, float x, float apart) =>
        [root.AddSpot(x, apart / 2, yaw: -90), root.AddSpot(x, -apart / 2, yaw: -90)];

    static Transform AddGoal(SceneObject root) => root.AddSpot(-PitchDimensions.HalfLength, 0);
}
