namespace Strikora.Content;

/// <summary>Layout of five numbered zones in a row along the pitch.</summary>
static class MovementPratciseLayout
{
    const int ZoneCount = 5;
    const float ZoneSpacing = 26;
    const float ZoneSize = 12;

    public static void Build(SceneObject root) =>
        root.Add(
            new MovementPratcise
            {
                startPosition = root.AddSpot(-78, 0),
                checkpoints = [.. Enumerable.Range(1, ZoneCount).Select(code => AddZone(root, code))],
                arrow = root.AddArrow(0, 0),
            }
        );

    static PratciseCheckpoint AddZone(SceneObject root, int code) =>
        root.AddZone(code, (code - 3) * ZoneSpacing, 0, ZoneSize, ZoneSize).WithLabel($"{code}");
}
