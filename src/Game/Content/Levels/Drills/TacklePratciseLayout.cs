namespace Strikora.Content;

/// <summary>
/// Layout in which the defender starts beside the zone and must cut off the runner's path. Running straight at the runner
/// takes too long.
/// </summary>
static class TacklePratciseLayout
{
    public static void Build(SceneObject root) =>
        root.Add(
            new TacklePratcise
            {
                playerPos = root.AddSpot(-48, -42),
                runnerPos = root.AddSpot(14, 0, yaw: -90),
                targetZone = root.AddZone(1, -48, 0, 10, 40),
            }
        );
}
