namespace Strikora.Content;

/// <summary>The defender stands between the runner and his zone, with time to get into his way.</summary>
static class TacklePratciseLayout
{
    public static void Build(SceneObject root) =>
        root.Add(
            new TacklePratcise
            {
                playerPos = root.AddSpot(-34, 0),
                runnerPos = root.AddSpot(14, 0, yaw: -90),
                targetZone = root.AddZone(1, -62, 0, 10, 40),
            }
        );
}
