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
        if (Mipmaps)
        {
            MakeLevels();
        }
        else
        {
            ready = (Multiplied(inPlace: DropsPixels), 1);
        }
        if (DropsPixels)
        {
            pixels = null;
        }
        return this;
    }

    /// <summary>Makes the picture and its smaller copies.</summary>
    void MakeLevels()
    {
        int count = 1;
        int length = Pixels.Length;
        for (int w = Width, h = Height; w > 1 || h > 1; count++)
        {
            w = Math.Max(1, w / 2);
            h = Math.Max(1, h / 2);
            length += w * h * 4;
        }
        byte[] levels = room ?? GC.AllocateUninitializedArray<byte>(length);
        Pixels.CopyTo(levels, 0);
        Multiply(levels.AsSpan(0, Pixels.Length));
        Shrink(levels);
        ready = (levels, count);
    }

    byte[] Multiplied(bool inPlace = false)
    {
        var result = inPlace || IsData ? Pixels : (byte[])Pixels.Clone();
        Multiply(result);
        return result;
    }

    void Multiply(Span<byte> colours)
    {
        for (int i = 3; !IsData && i < colours.Length; i += 4)
        {
            int a = colours[i];
            if (a == 255)
            {
                continue;
            }
            for (int k = i - 3; k < i; k++)
            {
                colours[k] = (byte)((colours[k] * a + 127) / 255);
            }
        }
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
