using Engine.Drawing;

namespace Strikora.Content;

/// <summary>
/// Layouts of the two free-kick challenges. Each has a spot and a sliding wall, with a dummy or a real goalkeeper in
/// goal.
/// </summary>
static class FreeKickChallengeLayout
{
    const float FreeKickSpotX = 55;
    const float WallX = 75;

    /// <summary>
    /// The x coordinate of the free-kick spot against a real goalkeeper. From farther away even the best kick would be
    /// saved, and from closer even a poor kick would score.
    /// </summary>
    const float FreeKickXAgainstRealKeeper = 61;
    const float WallXAgainstRealKeeper = 86;

    public static void BuildWithDummy(SceneObject root) =>
        root.Add(
            new FreeKickMovingGK
            {
                station = root.AddFreeKickStation(FreeKickSpotX, 0, isArrowOffTarget: true),
                panaciPosition = root.AddWall(WallX, 0),
                panaciLine = AddWallRail(root),
                pc = AddGoalMouthZone(root),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
                gkPanak = root.AddDummy(97, 0, model: "dummy_blue").Transform,
            }
        );

    public static void BuildWithKeeper(SceneObject root) =>
        root.Add(
            new FreeKickRealGK
            {
                station = root.AddFreeKickStation(FreeKickXAgainstRealKeeper, 0, isArrowOffTarget: true),
                panaciPosition = root.AddWall(WallXAgainstRealKeeper, 0),
                panaciLine = AddWallRail(root),
                pc = AddGoalMouthZone(root),
                sparks = root.AddSparkSpots(PitchDimensions.HalfLength),
            }
        );

    /// <summary>
    /// Adds the zone in the goal's mouth. Its fill is faint, so that the goalkeeper in front of it can be seen.
    /// </summary>
    static PratciseCheckpoint AddGoalMouthZone(SceneObject root)
    {
        var mouth = root.AddGoalZone(code: 0);
        mouth.SetAlpha(PratciseCheckpoint.FullOutlineAlpha, .1f, 0);
        return mouth;
    }

    static Transform AddWallRail(SceneObject root)
    {
        var rail = root.AddSpot(WallX, 0, yaw: 0);
        var size = new Vector2(.7f, 2 * FreeKickChallenge.MaxWallOffset + 8);
        GroundMarks.AddMark(rail, "Rail", Texture.White, Colour.White.ScaleAlpha(.8f), size, new(0, .04f, 0));
        return rail;
    }
}
