using Engine.Drawing;

namespace Strikora.Foundation.Painting;

/// <summary>Pixels that shapes are painted on with smooth edges. Row by row, 4 bytes a pixel, not premultiplied.</summary>
sealed class Canvas(int width, int height)
{
    const int Lines = 5; // sampling lines in each row of pixels

    public int Width => width;
    public int Height => height;
    public readonly byte[] Pixels = new byte[width * height * 4];

    public void Fill(Shape shape, Colour ink) => Cover(shape, width, height, (at, share) => Blend(at, ink, share));

    /// <summary>Paints the shape with a soft edge, as with an airbrush; blur in pixels, strength 0 to 1.</summary>
    public void Spray(Shape shape, Colour ink, float blur, float strength)
    {
        var (min, max) = shape.Bounds();
        int pad = (int)(3 * blur) + 2;
        int reach = Math.Max(1, (int)blur);
        int x0 = Math.Clamp((int)min.X - pad, 0, width);
        int x1 = Math.Clamp((int)max.X + pad, x0, width);
        int w = x1 - x0;
        int y0 = Math.Clamp((int)min.Y - pad, 0, height);
        int y1 = Math.Clamp((int)max.Y + pad, y0, height);
        int h = y1 - y0;
        var mask = new float[w * h];
        Cover(shape.Move(Matrix3x2.CreateTranslation(-x0, -y0)), w, h, (at, share) => mask[at] = share);
        for (int pass = 0; pass < 3; pass++) // three plain means come close to a soft lens
        {
            for (int y = 0; y < h; y++)
            {
                Mean(mask, y * w, 1, w, reach);
            }
            for (int x = 0; x < w; x++)
            {
                Mean(mask, x, w, h, reach);
            }
        }
        for (int i = 0; i < mask.Length; i++)
        {
            if (mask[i] > .002f)
            {
                Blend((i / w + y0) * width + i % w + x0, ink, Math.Min(1, mask[i]) * strength);
            }
        }
    }

    static void Mean(float[] map, int first, int step, int count, int reach)
    {
        Span<float> line = count <= 2048 ? stackalloc float[count] : new float[count];
        for (int i = 0; i < count; i++)
        {
            line[i] = map[first + i * step];
        }
        float sum = 0;
        for (int i = -reach; i < count; i++)
        {
            if (i + reach < count)
            {
                sum += line[i + reach];
            }
            if (i - reach - 1 >= 0)
            {
                sum -= line[i - reach - 1];
            }
            if (i >= 0)
            {
                map[first + i * step] = sum / (2 * reach + 1);
            }
        }
    }

    /// <summary>Keeps only what lies inside the shape.</summary>
    public void Keep(Shape shape)
    {
        var inside = new float[width * height];
        Cover(shape, width, height, (at, share) => inside[at] = share);
        for (int i = 0; i < inside.Length; i++)
        {
            Pixels[i * 4 + 3] = (byte)(Pixels[i * 4 + 3] * inside[i] + .5f);
        }
    }

    /// <summary>Visits every pixel of the picture that the shape touches, with the share of it that is covered.</summary>
    static void Cover(Shape shape, int width, int height, Action<int, float> visit)
    {
        var edges = new List<(float Top, float Bottom, float X, float Slope, int Turn)>();
        float top = height;
        float bottom = 0;
        foreach (var loop in shape.Loops)
        {
            for (int i = 0; i < loop.Count; i++)
            {
                Vector2 a = loop[i];
                Vector2 b = loop[(i + 1) % loop.Count];
                if (a.Y == b.Y)
                {
                    continue;
                }
                int turn = a.Y < b.Y ? 1 : -1;
                if (turn < 0)
                {
                    (a, b) = (b, a);
                }
                float slope = (b.X - a.X) / (b.Y - a.Y);
                edges.Add((a.Y, b.Y, a.X - a.Y * slope, slope, turn));
                top = Math.Min(top, a.Y);
                bottom = Math.Max(bottom, b.Y);
            }
        }
        edges.Sort((a, b) => a.Top.CompareTo(b.Top));
        var row = new float[width + 2];
        var hits = new List<(float X, int Turn)>();
        var live = new List<int>();
        int next = 0;
        for (int y = Math.Max(0, (int)top); y < Math.Min(height, (int)MathF.Ceiling(bottom)); y++)
        {
            Array.Clear(row);
            while (next < edges.Count && edges[next].Top < y + 1)
            {
                live.Add(next++);
            }
            live.RemoveAll(e => edges[e].Bottom <= y);
            for (int s = 0; s < Lines; s++)
            {
                float at = y + (s + .5f) / Lines;
                hits.Clear();
                foreach (int e in live)
                {
                    if (edges[e].Top <= at && at < edges[e].Bottom)
                    {
                        hits.Add((edges[e].X + at * edges[e].Slope, edges[e].Turn));
                    }
                }
                hits.Sort((a, b) => a.X.CompareTo(b.X));
                int winding = 0;
                for (int i = 0; i + 1 < hits.Count; i++)
                {
                    winding += hits[i].Turn;
                    if (winding == 0)
                    {
                        continue;
                    }
                    // A stretch is noted as a step up and a step down; summed from the left they give each pixel's share.
                    Step(row, Math.Clamp(hits[i].X, 0, width), 1);
                    Step(row, Math.Clamp(hits[i + 1].X, 0, width), -1);
                }
            }
            float sum = 0;
            for (int x = 0; x < width; x++)
            {
                sum += row[x];
                if (sum > .002f * Lines)
                {
                    visit(y * width + x, Math.Min(1, sum / Lines));
                }
            }
        }
    }

    static void Step(float[] row, float x, float sign)
    {
        int cell = (int)x;
        float share = x - cell;
        row[cell] += sign * (1 - share);
        row[cell + 1] += sign * share;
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

    public void Draw(Canvas picture, int x0, int y0)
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
