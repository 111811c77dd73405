namespace Strikora.Content;

/// <summary>
/// Layout with three team-mates near the spot where a corner lands, and four defenders. The defender farthest from the
/// corner flag goes for the ball.
/// </summary>
static class CornerPratciseLayout
{
    public static void Build(SceneObject root) =>
        root.Add(
            new CornerPratcise
            {
                attackingPositions = [root.AddSpot(83, -3), root.AddSpot(76, 6), root.AddSpot(89, 9)],
                defendingPositions =
                [
                    root.AddSpot(92, 26),
                    root.AddSpot(97, -13),
                    root.AddSpot(97, 13),
                    root.AddSpot(68, -10),
                ],
            }
        );
}
