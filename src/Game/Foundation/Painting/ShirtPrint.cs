using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>Name and number as they are printed on a shirt: white on clear, since the shirt's material colours them.</summary>
static class ShirtPrint
{
    /// <summary>Room for the accents of capitals.</summary>
    const float NameTop = .035f;
    const float NameHeight = .195f;
    const float NumberHeight = .87f;
    const float NumberTop = .17f;
    const float Widest = .96f;
    static readonly Lazy<Typeface> letters = new(() => new("Condensed-ExtraBold"));

    public static Raster Paint(string name, string number, int size)
    {
        var canvas = new Raster(size, size);
        lock (letters)
        {
            Line(canvas, name, NameTop * size, NameHeight * size);
            Line(canvas, number, NumberTop * size, NumberHeight * size);
        }
        return canvas;
    }

    /// <summary>Long names get narrower letters, not lower ones.</summary>
    static void Line(Raster canvas, string text, float top, float height)
    {
        var line = Lettering.Set(letters.Value, text, height / .95f, out float width);
        if (width == 0)
        {
            return;
        }
        float squeeze = MathF.Min(1, Widest * canvas.Width / width);
        canvas.Fill(
            line.Transform(
                Matrix3x2.CreateScale(squeeze, 1)
                    * Matrix3x2.CreateTranslation((canvas.Width - width * squeeze) / 2, top + height * .83f)
            ),
            Colour.White
        );
    }
}
