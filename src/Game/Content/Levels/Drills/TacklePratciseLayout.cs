namespace Strikora.Content;

/// <summary>
/// The defender stands beside the zone: who cuts the runner off is there in time, and who runs straight at him comes too late.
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
