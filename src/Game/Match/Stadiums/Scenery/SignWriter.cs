using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>Writes text on advertising boards and stadium screens. Can be used on any thread.</summary>
static class SignWriter
{
    static readonly Lazy<Typeface> typeface = new(() => new("Condensed-ExtraBold"));

    /// <summary>Returns the width of a text in pixels.</summary>
    public static float Width(string text, float size)
    {
        lock (typeface)
        {
            TextOutline.Set(typeface.Value, text, size, out float width);
            return width;
        }
    }

    /// <summary>Writes a text whose capital letters are vertically centred on a y coordinate.</summary>
    public static void Write(Raster canvas, string text, float left, float centreY, float size, Colour colour)
    {
        Outline line;
        lock (typeface)
        {
            line = TextOutline.Set(typeface.Value, text, size, out _);
        }
        canvas.Fill(line.Transform(Matrix3x2.CreateTranslation(left, centreY + size * .36f)), colour);
    }

    public static void WriteCentred(
        Raster canvas,
        string text,
        float centreX,
        float centreY,
        float size,
        Colour colour
    ) => Write(canvas, text, centreX - Width(text, size) / 2, centreY, size, colour);
}
