namespace Strikora.Content;

/// <summary>
/// Layout of three zones in a triangle. Each is large enough for a receiver to run towards the ball without leaving the
/// zone.
/// </summary>
static class PassPratciseLayout
{
    const float Side = 24;
    const float ZoneTriangleDepth = 21;
    const float ZoneSize = 17;

    public static void Build(SceneObject root) =>
        root.Add(
            new PassPratcise
            {
                playersPos =
                [
                    root.AddZone(0, -Side / 2, -ZoneTriangleDepth / 3, ZoneSize, ZoneSize),
                    root.AddZone(1, Side / 2, -ZoneTriangleDepth / 3, ZoneSize, ZoneSize),
                    root.AddZone(2, 0, ZoneTriangleDepth * 2 / 3, ZoneSize, ZoneSize),
                ],
            }
        );
}
