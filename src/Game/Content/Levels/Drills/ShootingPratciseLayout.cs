namespace Strikora.Content;

/// <summary>A ball, a shooting zone at the edge of the area, and the two halves of the goal.</summary>
static class ShootingPratciseLayout
{
    const float Half = Sheet.GoalWidth / 2;

    /// <summary>Between each half and the middle of the goal, so that a shot straight ahead hits neither.</summary>
    const float Margin = 1;

    public static void Build(SceneObject root)
    {
        root.AddNetZone(ShootingPratcise.MissZone);
        root.AddArrow(60, 0);
        root.Add(
            new ShootingPratcise
            {
                playerPos = root.AddSpot(44, 0),
                ballPos = root.AddSpot(52, 0),
                shootCheckpoint = root.AddZone(ShootingPratcise.ShootingZone, 77, 0, 20, 30),
                leftSide = AddHalf(root, side: 1),
                rightSide = AddHalf(root, side: -1),
            }
        );
    }

    /// <summary>The camera sees the goal's mouth from the side, so the lit half also shows on the grass before it.</summary>
    static PratciseCheckpoint AddHalf(SceneObject root, int side)
    {
        var half = root.AddGoalZone(ShootingPratcise.TargetZone, side * (Half + Margin) / 2, Half - Margin);
        half.Object.AddArrow(-6, 0);
        return half;
    }
}
