namespace Strikora.Content;

/// <summary>A spot from which the ball can still get over the wall and under the bar. It lies aside, so that the kick has to be aimed.</summary>
static class FreeKickPratciseLayout
{
    public static void Build(SceneObject root)
    {
        root.AddWall(80, 5);
        root.Add(new FreeKickPratcise { station = root.AddStation(55, 14), sparks = root.AddSparks(Sheet.HalfLength) });
    }
}
