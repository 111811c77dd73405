using Engine.Drawing;
using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Layout of six lanes between red borders, along which red tiles move towards the player.</summary>
static class LaneTilesLayout
{
    const float Width = LaneTilesCareer.NumLanes * LaneTilesCareer.LaneWidth;
    const float BackBorderX = -62;
    const float FinishX = 80;
    const float TileLength = 10;
    const float BorderWidth = 2;
    const float TileSpeed = 8;

    static readonly Template tile = new(
        "Tile",
        root => root.AddZone(CourseZoneCode.Penalty, 0, 0, TileLength, 7).MakeRed()
    );

    public static void Build(SceneObject root)
    {
        const float middle = (BackBorderX + FinishX) / 2;
        const float length = FinishX - BackBorderX;
        const float borderZ = Width / 2 + BorderWidth;
        root.AddZone(CourseZoneCode.Border, middle, borderZ, length, BorderWidth).MakeRed();
        root.AddZone(CourseZoneCode.Border, middle, -borderZ, length, BorderWidth).MakeRed();
        root.AddZone(CourseZoneCode.Border, BackBorderX, 0, BorderWidth, 2 * borderZ).MakeRed();
        for (int lane = 0; lane < LaneTilesCareer.NumLanes; lane += 2)
        {
            var size = new Vector2(length, LaneTilesCareer.LaneWidth);
            var place = new Vector3(middle, .02f, LaneTilesCareer.LaneZ(lane));
            var paint = GroundMarks.AddMark(
                root.Transform,
                "Lane",
                Texture.White,
                Colour.Black.ScaleAlpha(.22f),
                size,
                place
            );
            paint.Order = DrawOrder.GroundMarks - 2;
        }
        root.Add(
            new LaneTilesCareer
            {
                startPosition = root.AddSpot(-45, 0),
                endCheckpoint = root.AddFinishLine(CourseZoneCode.Finish, FinishX + 3, 0, Width),
                arrows = [root.AddArrow(-36, 0), root.AddArrow(-26, 0)],
                checkpointPrefab = tile,
                tileSpeed = TileSpeed,
                tileSpawnA = root.AddArrow(LaneTilesCareer.NextRowMarkX, 0, yaw: -90),
                tileSpawnB = root.AddArrow(LaneTilesCareer.NextRowMarkX, 0, yaw: -90),
            }
        );
    }
}
