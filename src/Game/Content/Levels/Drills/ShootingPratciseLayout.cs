namespace Strikora.Content;

/// <summary>
/// Layout with a ball, a shooting zone at the edge of the penalty area, and a zone for each half of the goal.
/// </summary>
static class ShootingPratciseLayout
{
    const float HalfGoalWidth = PitchDimensions.GoalWidth / 2;

    /// <summary>
    /// Distance in units between the goal's centre and the zone of each half, so that a shot straight ahead hits neither
    /// zone.
    /// </summary>
    const float ZoneDistanceFromCentre = 1;

    public static void Build(SceneObject root)
    {
        root.AddNetZone(ShootingPratcise.MissZoneCode);
        root.AddArrow(60, 0);
        root.Add(
            new ShootingPratcise
            {
                playerPos = root.AddSpot(44, 0),
                ballPos = root.AddSpot(52, 0),
                shootCheckpoint = root.AddZone(ShootingPratcise.ShootingZoneCode, 77, 0, 20, 30),
                leftSide = AddGoalHalfZone(root, side: 1),
                rightSide = AddGoalHalfZone(root, side: -1),
            }
        );
    }

    /// <summary>
    /// Adds the zone for one half of the goal, and an arrow on the grass that points at this half, since the camera sees the
    /// goal's mouth from the side.
    /// </summary>
    static PratciseCheckpoint AddGoalHalfZone(SceneObject root, int side)
    {
        var half = root.AddGoalZone(
            ShootingPratcise.TargetZoneCode,
            side * (HalfGoalWidth + ZoneDistanceFromCentre) / 2,
            HalfGoalWidth - ZoneDistanceFromCentre
        );
        half.Object.AddArrow(-6, 0);
        return half;
    }
}
