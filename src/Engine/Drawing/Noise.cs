namespace Engine.Drawing;

/// <summary>Tileable, deterministic noise for textures. Safe on any thread.</summary>
public static class Noise
{
    /// <summary>
    /// Returns smooth noise from 0 to 1 for a square texture. Random values on a grid of columns and rows are interpolated.
    /// </summary>
    public static float[] CreateSmooth(int size, int columns, int rows, int seed)
    {
        var chance = new Random(seed);
        var cells = new float[columns * rows];
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i] = chance.NextSingle();
        }
        var result = new float[size * size];
        for (int y = 0; y < size; y++)
        {
            float gy = (float)y * rows / size;
            float ty = gy - (int)gy;
            int y0 = (int)gy * columns;
            int y1 = ((int)gy + 1) % rows * columns;
            ty = ty * ty * (3 - 2 * ty);
            for (int x = 0; x < size; x++)
            {
                float gx = (float)x * columns / size;
                float tx = gx - (int)gx;
                int x0 = (int)gx;
                int x1 = ((int)gx + 1) % columns;
                tx = tx * tx * (3 - 2 * tx);
                result[y * size + x] =
                    (cells[y0 + x0] * (1 - tx) + cells[y0 + x1] * tx) * (1 - ty)
                    + (cells[y1 + x0] * (1 - tx) + cells[y1 + x1] * tx) * ty;
            }
        }
        return result;
    }

    /// <summary>Adds several layers of noise, each finer and weaker than the one before.</summary>
    public static float[] CreateClouds(int size, int cells, int octaves, int seed)
    {
        var sum = new float[size * size];
        float weight = 1;
        float total = 0;
        for (int o = 0; o < octaves && cells << o <= size; o++, weight *= .55f)
        {
            var layer = CreateSmooth(size, cells << o, cells << o, seed + o);
            for (int i = 0; i < sum.Length; i++)
            {
                sum[i] += layer[i] * weight;
            }
            total += weight;
        }
        for (int i = 0; i < sum.Length; i++)
        {
            sum[i] /= total;
        }
        return sum;
    }

    /// <summary>Creates a texture that holds four numbers per pixel, each from 0 to 1.</summary>
    public static Texture CreateDataTexture(int width, int height, Func<int, int, Vector4> pixel, bool repeats = true)
    {
        var pixels = new byte[width * height * 4];
        for (int y = 0, i = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                var v = Vector4.Clamp(pixel(x, y), Vector4.Zero, Vector4.One) * 255 + new Vector4(.5f);
                (pixels[i++], pixels[i++], pixels[i++], pixels[i++]) = ((byte)v.X, (byte)v.Y, (byte)v.Z, (byte)v.W);
            }
        }
        return new Texture(width, height, pixels)
        {
            IsDataTexture = true,
            HasMipmaps = true,
            IsAnisotropic = true,
            Repeats = repeats,
            DropsPixels = true,
        }.PrepareUpload();
    }
}
