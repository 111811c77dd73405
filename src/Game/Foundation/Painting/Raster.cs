using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>Pixels that shapes are painted on with smooth edges. Row by row, 4 bytes a pixel, not premultiplied.</summary>
sealed class Raster(int width, int height)
{
    public int Width => width;
    public int Height => height;
    public readonly byte[] Pixels = new byte[width * height * 4];

    public void Fill(Outline shape, Colour ink) =>
        Rasteriser.Fill(shape, width, height, holes: false, (x, y, cover) => BlendRow(x, y, cover, ink, strength: 1));

    /// <summary>Paints the shape with a soft edge, as with an airbrush; blur in pixels, strength 0 to 1.</summary>
    public void Spray(Outline shape, Colour ink, float blur, float strength)
    {
        var (min, max) = shape.Bounds();
        int margin = (int)(3 * blur) + 2;
        int left = Math.Clamp((int)min.X - margin, 0, width);
        int right = Math.Clamp((int)max.X + margin, left, width);
        int top = Math.Clamp((int)min.Y - margin, 0, height);
        int bottom = Math.Clamp((int)max.Y + margin, top, height);
        int reach = Math.Max(1, (int)blur);
        var mask = new Mask(right - left, bottom - top)
            .Add(shape.Transform(Matrix3x2.CreateTranslation(-left, -top)))
            .Blur(MathF.Sqrt(reach * (reach + 1)));
        for (int y = 0; y < mask.Height; y++)
        {
            BlendRow(left, top + y, mask.Cover.AsSpan(y * mask.Width, mask.Width), ink, strength);
        }
    }

    /// <summary>Keeps only what lies inside the shape.</summary>
    public void Keep(Outline shape)
    {
        var inside = new Mask(width, height).Add(shape).Cover;
        for (int i = 0; i < inside.Length; i++)
        {
            Pixels[i * 4 + 3] = (byte)(Pixels[i * 4 + 3] * inside[i] + .5f);
        }
    }

    void BlendRow(int x, int y, ReadOnlySpan<float> cover, Colour ink, float strength)
    {
        const float Invisible = .002f;
        for (int i = 0; i < cover.Length; i++)
        {
            if (cover[i] > Invisible)
            {
                Blend(y * width + x + i, ink, cover[i] * strength);
            }
        }
    }

    void Blend(int at, Colour ink, float share)
    {
        int p = at * 4;
        float a = share * ink.A / 255;
        float under = Pixels[p + 3] / 255f * (1 - a);
        float sum = a + under;
        if (sum <= 0)
        {
            return;
        }
        Pixels[p] = (byte)((ink.R * a + Pixels[p] * under) / sum + .5f);
        Pixels[p + 1] = (byte)((ink.G * a + Pixels[p + 1] * under) / sum + .5f);
        Pixels[p + 2] = (byte)((ink.B * a + Pixels[p + 2] * under) / sum + .5f);
        Pixels[p + 3] = (byte)(sum * 255 + .5f);
    }

    public void Draw(Raster picture, int x0, int y0)
    {
        for (int y = Math.Max(0, -y0); y < Math.Min(picture.Height, height - y0); y++)
        {
            for (int x = Math.Max(0, -x0); x < Math.Min(picture.Width, width - x0); x++)
            {
                int s = (y * picture.Width + x) * 4;
                var p = picture.Pixels;
                if (p[s + 3] > 0)
                {
                    Blend((y + y0) * width + x + x0, new(p[s], p[s + 1], p[s + 2], p[s + 3]), 1);
                }
            }
        }
    }
}
