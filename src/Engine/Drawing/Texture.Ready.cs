namespace Engine.Drawing;

// The form in which pixels go to the card, which other threads can prepare.
partial class Texture
{
    (byte[]? Levels, int Count) ready;

    /// <summary>Kept by pictures that change, for the next time.</summary>
    byte[]? room;

    /// <summary>Does beforehand what its first drawing would wait for: to be called on a background thread, once all pixels are painted.</summary>
    public Texture GetReady()
    {
        var straight = Pixels;
        int count = 1;
        int length = straight.Length;
        if (Mipmaps)
        {
            for (int w = Width, h = Height; w > 1 || h > 1; count++)
            {
                w = Math.Max(1, w / 2);
                h = Math.Max(1, h / 2);
                length += w * h * 4;
            }
        }
        var levels = Multiplied();
        if (count > 1)
        {
            var all = room ?? new byte[length];
            levels.CopyTo(all, 0);
            Shrink(all);
            levels = all;
        }
        ready = (levels, count);
        if (DropsPixels)
        {
            pixels = null;
        }
        return this;
    }

    byte[] Multiplied()
    {
        var straight = Pixels;
        int i = 3;
        while (i < straight.Length && straight[i] == 255)
        {
            i += 4;
        }
        if (IsData || i >= straight.Length)
        {
            return straight;
        }
        var result = (byte[])straight.Clone();
        for (; i < result.Length; i += 4)
        {
            int a = result[i];
            if (a == 255)
            {
                continue;
            }
            for (int k = i - 3; k < i; k++)
            {
                result[k] = (byte)((result[k] * a + 127) / 255);
            }
        }
        return result;
    }

    /// <summary>Each level follows the one that is twice its size.</summary>
    void Shrink(byte[] all)
    {
        int from = 0;
        for (int w = Width, h = Height; w > 1 || h > 1; )
        {
            int width = Math.Max(1, w / 2);
            int height = Math.Max(1, h / 2);
            int to = from + w * h * 4;
            int right = w > 1 ? 4 : 0;
            int down = h > 1 ? w * 4 : 0;
            for (int y = 0; y < height; y++)
            {
                for (int x = 0; x < width; x++)
                {
                    int a = from + (y * 2 * w + x * 2) * 4;
                    int b = to + (y * width + x) * 4;
                    for (int c = 0; c < 4; c++, a++)
                    {
                        all[b + c] = (byte)((all[a] + all[a + right] + all[a + down] + all[a + right + down] + 2) / 4);
                    }
                }
            }
            w = width;
            h = height;
            from = to;
        }
    }
}
