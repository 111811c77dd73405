using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>Writes text on advertising boards and stadium screens. Can be used on any thread.</summary>
static class Signs
{
    static readonly Lazy<Typeface> letters = new(() => new("Condensed-ExtraBold"));

    /// <summary>Returns the width of a text in pixels.</summary>
    public static float Width(string text, float size)
    {
        lock (letters)
        {
            Lettering.Set(letters.Value, text, size, out float width);
            return width;
        }
    }

    /// <summary>Writes a text whose capital letters are vertically centred on a y coordinate.</summary>
    public static void Write(Raster canvas, string text, float left, float middle, float size, Colour ink)
    {
        Outline line;
        lock (letters)
        {
            line = Lettering.Set(letters.Value, text, size, out _);
        }
        canvas.Fill(line.Transform(Matrix3x2.CreateTranslation(left, middle + size * .36f)), ink);
    }

    public static void WriteCentred(Raster canvas, string text, float centre, float middle, float size, Colour ink) =>
        Write(canvas, text, centre - Width(text, size) / 2, middle, size, ink);
}
