using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Stage;

/// <summary>
/// Draws some seconds of play as a coach would: the whole pitch from above, and the path of each player. The red team
/// attacks to the right. No window is needed.
/// </summary>
sealed class PitchDrawing(string file, double startSeconds)
{
    const int PictureColumns = 3;
    const int PictureRows = 5;
    const float PixelsPerUnit = 3;
    const float MarginUnits = 4;
    const float SecondsPerPicture = 1;
    const int Width = (int)(2 * (PitchDimensions.HalfLength + MarginUnits) * PixelsPerUnit);
    const int Height = (int)(2 * (PitchDimensions.HalfWidth + MarginUnits) * PixelsPerUnit);

    static readonly Colour grass = new(52, 112, 60);
    static readonly Colour chalk = new(255, 255, 255, 90);
    static readonly Colour red = new(255, 70, 60);
    static readonly Colour blue = new(120, 210, 255);
    static readonly Colour yellow = new(255, 235, 60);

    readonly Raster sheet = new(PictureColumns * Width, PictureRows * Height);
    readonly Dictionary<FieldObject, List<Vector2>> paths = [];
    int pictures;

    /// <summary>To be called in every frame while the ball is in play.</summary>
    public void Watch(Game match, double playedSeconds)
    {
        if (playedSeconds < startSeconds || pictures == PictureColumns * PictureRows)
        {
            return;
        }
        foreach (FieldObject? thing in (FieldObject?[])[.. match.teamA.Players, .. match.teamB.Players, Ball.Instance])
        {
            var place = ToPixels(thing!.Position);
            if (!paths.TryGetValue(thing, out var way))
            {
                paths[thing] = [place];
            }
            else if (Vector2.Distance(way[^1], place) > 10 * PixelsPerUnit)
            {
                paths[thing] = [place]; // the player or ball was put there for a restart, so a new path begins
            }
            else if (Vector2.Distance(way[^1], place) > 1)
            {
                way.Add(place);
            }
        }
        if (playedSeconds < startSeconds + (pictures + 1) * SecondsPerPicture)
        {
            return;
        }
        sheet.Draw(Picture(), pictures % PictureColumns * Width, pictures / PictureColumns * Height);
        paths.Clear();
        pictures++;
    }

    public void Save()
    {
        new Texture(sheet.Width, sheet.Height, sheet.Pixels).Save(file);
        Console.WriteLine(file);
    }

    Raster Picture()
    {
        const float x = PitchDimensions.HalfLength;
        const float z = PitchDimensions.HalfWidth;
        const float post = PitchDimensions.GoalWidth / 2;
        var picture = new Raster(Width, Height);
        picture.Fill(Shapes.Box(1, 1, Width - 2, Height - 2), grass);
        foreach (
            var (left, right, side) in (ReadOnlySpan<(float, float, float)>)
                [(-x, 0, z), (0, x, z), (-x - 3, -x, post), (x, x + 3, post)]
        )
        {
            picture.Fill(
                Shapes.Line(
                    [
                        ToPixels(new(left, 0, side)),
                        ToPixels(new(right, 0, side)),
                        ToPixels(new(right, 0, -side)),
                        ToPixels(new(left, 0, -side)),
                    ],
                    1,
                    closed: true
                ),
                chalk
            );
        }
        foreach (var (thing, way) in paths)
        {
            var ink = thing is SoccerPlayer man
                ? man.ParentTeam.FieldSide == FieldSide.Left
                    ? red
                    : blue
                : yellow;
            var place = ToPixels(thing.Position);
            if (way.Count > 1)
            {
                picture.Fill(Shapes.Line(way, 1.5f), ink.ScaleAlpha(.7f));
            }
            if (thing is SoccerPlayer { HasBall: true })
            {
                picture.Fill(Shapes.Disc(place.X, place.Y, 7), Colour.Black);
            }
            picture.Fill(Shapes.Disc(place.X, place.Y, thing is Ball ? 3 : 4.5f), ink);
        }
        return picture;
    }

    static Vector2 ToPixels(Vector3 position) =>
        new Vector2(
            PitchDimensions.HalfLength + MarginUnits + position.X,
            PitchDimensions.HalfWidth + MarginUnits - position.Z
        ) * PixelsPerUnit;
}
