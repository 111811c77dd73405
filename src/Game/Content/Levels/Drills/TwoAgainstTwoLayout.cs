namespace Strikora.Content;

/// <summary>Two against two before the goal at +x in attack, and before the other one in defence.</summary>
static class TwoAgainstTwoLayout
{
    const float ZoneLength = 30;
    const float ZoneWidth = 44;
    const float ZoneX = Sheet.HalfLength - ZoneLength / 2 + 1;

    public static void BuildAttacking(SceneObject root) =>
        root.Add(
            new AttackingPratcise
            {
                positions = [root.AddSpot(42, 13), root.AddSpot(50, -15)],
                // Far enough that whoever looks round first still has the ball.
                enemyPositions = [root.AddSpot(72, 16, yaw: -90), root.AddSpot(66, 40, yaw: 180)],
                pratciseCheckpoint = root.AddZone(1, ZoneX, 0, ZoneLength, ZoneWidth),
            }
        );

    public static void BuildDefending(SceneObject root) =>
        root.Add(
            new DefendingPratcise
            {
                // They come from both touchlines: who runs straight at the carrier is too late, the computer's defender too.
                positions = [root.AddSpot(-82, -42), root.AddSpot(-42, 42)],
                enemyPositions = [root.AddSpot(4, 5, yaw: -90), root.AddSpot(4, -5, yaw: -90)],
                pratciseCheckpoint = root.AddZone(1, -82, 0, 24, ZoneWidth),
                goal = root.AddSpot(-Sheet.HalfLength, 0),
            }
        );
}
