using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>Paints the advertisements of invented firms into one texture, one below the other.</summary>
static class Advertisements
{
    const int Width = 1024;
    const int Height = 128;

    sealed record Firm(string Name, Colour BackgroundColour, Colour TextColour, Colour LogoColour);

    static readonly Firm[] all =
    [
        new("VOLTARO", new(16, 30, 72), Colour.White, new(255, 190, 40)),
        new("fribbo COLA", new(246, 246, 242), new(214, 34, 60), new(214, 34, 60)),
        new("NORDAVO AIR", new(0, 138, 150), Colour.White, new(190, 245, 240)),
        new("PIKSO", new(255, 198, 30), new(24, 26, 40), new(230, 80, 30)),
        new("Lumarell", new(72, 40, 140), Colour.White, new(255, 120, 190)),
        new("BRAVIX TYRES", new(22, 24, 30), new(255, 214, 40), Colour.White),
        new("Orrin & Fisk", new(240, 244, 248), new(20, 60, 130), new(20, 150, 110)),
        new("QUILLO", new(232, 84, 30), Colour.White, new(255, 220, 120)),
    ];

    public static Texture Paint()
    {
        var canvas = new Raster(Width, Height * all.Length);
        for (int i = 0; i < all.Length; i++)
        {
            Paint(canvas, all[i], i);
        }
        return new Texture(canvas.Width, canvas.Height, canvas.Pixels)
        {
            HasMipmaps = true,
            IsAnisotropic = true,
            Repeats = true,
            DropsPixels = true,
        }.PrepareUpload();
    }

    static void Paint(Raster canvas, Firm firm, int row)
    {
        const float size = 112;
        const float mark = 110;
        float y = row * Height;
        float middle = y + Height / 2;
        float width = SignWriter.Width(firm.Name, size);
        float x = (Width - width - mark) / 2;
        canvas.Fill(Shapes.Box(0, y, Width, Height), firm.BackgroundColour);
        float cx = x + 44;
        switch (row % 4)
        {
            case 0:
                canvas.Fill(Polygon(cx, middle, 46, 3, 0), firm.LogoColour);
                canvas.Fill(Polygon(cx - 6, middle, 22, 3, 0), firm.BackgroundColour);
                break;
            case 1:
                canvas.Fill(Shapes.Disc(cx, middle, 42), firm.LogoColour);
                canvas.Fill(Shapes.Disc(cx + 14, middle - 8, 26), firm.BackgroundColour);
                break;
            case 2:
                canvas.Fill(Polygon(cx, middle, 46, 4, 0), firm.LogoColour);
                canvas.Fill(Polygon(cx, middle, 24, 4, 45), firm.BackgroundColour);
                break;
            default:
                canvas.Fill(Shapes.Disc(cx, middle, 42), firm.LogoColour);
                canvas.Fill(Shapes.Disc(cx, middle, 22), firm.BackgroundColour);
                canvas.Fill(Shapes.Box(cx, middle - 9, 44, 18), firm.BackgroundColour);
                break;
        }
        SignWriter.Write(canvas, firm.Name, x + mark, middle, size, firm.TextColour);
    }

    static Outline Polygon(float x, float y, float radius, int corners, float degrees) =>
        new Outline().Add(
            Enumerable
                .Range(0, corners)
                .Select(i =>
                {
                    var (sin, cos) = Maths.SinCos(i * MathF.Tau / corners + degrees * Maths.ToRadians);
                    return new Vector2(x + cos * radius, y + sin * radius);
                })
        );
}
