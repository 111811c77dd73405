namespace Strikora.Content;

/// <summary>
/// Layout of a straight lane with labelled zones. Each zone is long enough for its trick or sprint to end inside it.
/// </summary>
static class DribblingPratciseLayout
{
    const float Width = 18;
    const float TrickZoneLength = 28;
    const float SprintZoneLength = 38;
    const float FinishX = 66;

    public static void Build(SceneObject root)
    {
        root.AddCone(FinishX, Width / 2 + 1.5f);
        root.AddCone(FinishX, -Width / 2 - 1.5f);
        root.AddArrow(-68, 0);
        root.Add(
            new DribblingPratcise
            {
                playerPos = root.AddSpot(-78, 0),
                checkpoints =
                [
                    root.AddZone(1, -46, 0, TrickZoneLength, Width).WithLabel(Loc.Get("controls_trick"), 5),
                    root.AddZone(2, -5, 0, SprintZoneLength, Width).WithLabel(Loc.Get("controls_sprint"), 5),
                    root.AddZone(3, 36, 0, TrickZoneLength, Width).WithLabel(Loc.Get("controls_trick"), 5),
                    root.AddFinishLine(4, FinishX - 4, 0, Width),
                ],
            }
        );
    }
}
