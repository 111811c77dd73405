using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>
/// Paints the name and number for the back of a shirt. They are white on a transparent ground, since the shirt's
/// material colours them.
/// </summary>
static class ShirtPrint
{
    /// <summary>
    /// Positions and heights as fractions of the picture's height. There is room for accents above the name.
    /// </summary>
    const float NameTop = .035f;
    const float NameHeight = .195f;
    const float NumberHeight = .87f;
    const float NumberTop = .17f;
    const float MaxWidthFraction = .96f;
    static readonly Lazy<Typeface> typeface = new(() => new("Condensed-ExtraBold"));

    public static Raster Paint(string name, string number, int size)
    {
        var canvas = new Raster(size, size);
        lock (typeface)
        {
            Line(canvas, name, NameTop * size, NameHeight * size);
            Line(canvas, number, NumberTop * size, NumberHeight * size);
        }
        return canvas;
    }

    /// <summary>Paints one line of text. In long names the letters become narrower, not smaller.</summary>
    static void Line(Raster canvas, string text, float top, float height)
    {
        var line = TextOutline.Set(typeface.Value, text, height / .95f, out float width);
        if (width == 0)
        {
            return;
        }
        float squeeze = MathF.Min(1, MaxWidthFraction * canvas.Width / width);
        canvas.Fill(
            line.Transform(
                Matrix3x2.CreateScale(squeeze, 1)
                    * Matrix3x2.CreateTranslation((canvas.Width - width * squeeze) / 2, top + height * .83f)
            ),
            Colour.White
        );
    }
}
