using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Foundation.Painting;

/// <summary>
/// A picture on which shapes are painted with smooth edges. It has 4 bytes per pixel, row by row, not premultiplied.
/// </summary>
sealed class Raster(int width, int height)
{
    public int Width => width;
    public int Height => height;
    public readonly byte[] Pixels = new byte[width * height * 4];

    /// <summary>Paints a texture for an object in the world.</summary>
    public static Texture Paint(int width, int height, Action<Raster> paint)
    {
        var raster = new Raster(width, height);
        paint(raster);
        return new(width, height, raster.Pixels) { HasMipmaps = true };
    }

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
            BlendRow(left, top + y, mask.Coverage.AsSpan(y * mask.Width, mask.Width), ink, strength);
        }
    }

    /// <summary>Keeps only what lies inside the shape.</summary>
    public void ClipTo(Outline shape)
    {
        var inside = new Mask(width, height).Add(shape).Coverage;
        for (int i = 0; i < inside.Length; i++)
        {
            Pixels[i * 4 + 3] = (byte)(Pixels[i * 4 + 3] * inside[i] + .5f);
        }
    }

    void BlendRow(int x, int y, ReadOnlySpan<float> coverage, Colour ink, float strength)
    {
        const float Invisible = .002f;
        for (int i = 0; i < coverage.Length; i++)
        {
            if (coverage[i] > Invisible)
            {
                BlendPixel(y * width + x + i, ink, coverage[i] * strength);
            }
        }
    }

    void BlendPixel(int pixelIndex, Colour ink, float coverage)
    {
        int offset = pixelIndex * 4;
        float alpha = coverage * ink.A / 255;
        float under = Pixels[offset + 3] / 255f * (1 - alpha);
        float sum = alpha + under;
        if (sum <= 0)
        {
            return;
        }
        Pixels[offset] = (byte)((ink.R * alpha + Pixels[offset] * under) / sum + .5f);
        Pixels[offset + 1] = (byte)((ink.G * alpha + Pixels[offset + 1] * under) / sum + .5f);
        Pixels[offset + 2] = (byte)((ink.B * alpha + Pixels[offset + 2] * under) / sum + .5f);
        Pixels[offset + 3] = (byte)(sum * 255 + .5f);
    }

    public void Draw(Raster picture, int left, int top)
    {
        for (int y = Math.Max(0, -top); y < Math.Min(picture.Height, height - top); y++)
        {
            for (int x = Math.Max(0, -left); x < Math.Min(picture.Width, width - left); x++)
            {
                int offset = (y * picture.Width + x) * 4;
                var pixels = picture.Pixels;
                if (pixels[offset + 3] > 0)
                {
                    BlendPixel(
                        (y + top) * width + x + left,
                        new(pixels[offset], pixels[offset + 1], pixels[offset + 2], pixels[offset + 3]),
                        1
                    );
                }
            }
        }
    }
}
