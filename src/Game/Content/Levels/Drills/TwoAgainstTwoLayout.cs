namespace Strikora.Content;

/// <summary>Layouts for two against two. The user's team attacks the goal at +x or defends the goal at -x.</summary>
static class TwoAgainstTwoLayout
{
    const float ZoneLength = 30;
    const float ZoneWidth = 44;
    const float ZoneX = PitchDimensions.HalfLength - ZoneLength / 2 + 1;

    public static void BuildAttacking(SceneObject root) =>
        root.Add(
            new AttackingPratcise
            {
                positions = [root.AddSpot(42, 13), root.AddSpot(50, -15)],
                // The opponents start far enough away for the user to look around before losing the ball.
                enemyPositions = [root.AddSpot(72, 16, yaw: -90), root.AddSpot(66, 40, yaw: 180)],
                pratciseCheckpoint = root.AddZone(1, ZoneX, 0, ZoneLength, ZoneWidth),
            }
        );

    public static void BuildDefending(SceneObject root) =>
        root.Add(
            new DefendingPratcise
            {
                // The defenders start at opposite touchlines, so a defender who runs straight at the ball comes too late.
                positions = [root.AddSpot(-82, -42), root.AddSpot(-42, 42)],
                enemyPositions = [root.AddSpot(4, 5, yaw: -90), root.AddSpot(4, -5, yaw: -90)],
                pratciseCheckpoint = root.AddZone(1, -82, 0, 24, ZoneWidth),
                goal = root.AddSpot(-PitchDimensions.HalfLength, 0),
            }
        );
}
