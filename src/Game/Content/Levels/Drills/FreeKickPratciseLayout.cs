namespace Strikora.Content;

/// <summary>
/// Layout with a spot from which the ball can pass over the wall and under the crossbar. The spot lies to the side, so
/// that the kick has to be aimed.
/// </summary>
static class FreeKickPratciseLayout
{
    public static void Build(SceneObject root)
    {
        root.AddWall(80, 5);
        root.Add(
            new FreeKickPratcise
            {
                station = root.AddFreeKickStation(55, 14),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );
    }
}
