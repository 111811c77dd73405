namespace Engine.Drawing;

// This part of the class prepares the pixels for the graphics card, which can be done on any thread.
partial class Texture
{
    (byte[]? Levels, int Count) preparedMipmaps;

    /// <summary>Buffer for the mipmaps. Textures that change keep it for their next upload.</summary>
    byte[]? mipmapBuffer;

    /// <summary>
    /// Prepares the texture for its upload, so that the first drawing takes less time. Call this on a background thread
    /// after all pixels have been painted.
    /// </summary>
    public Texture PrepareUpload()
    {
        if (HasMipmaps)
        {
            CreateMipmaps();
        }
        else
        {
            preparedMipmaps = (PremultipliedPixels(inPlace: DropsPixels), 1);
        }
        if (DropsPixels)
        {
            pixels = null;
        }
        return this;
    }

    /// <summary>Creates the mipmaps: the picture and ever smaller copies of it.</summary>
    void CreateMipmaps()
    {
        int count = 1;
        int length = Pixels.Length;
        for (int w = Width, h = Height; w > 1 || h > 1; count++)
        {
            w = Math.Max(1, w / 2);
            h = Math.Max(1, h / 2);
            length += w * h * 4;
        }
        byte[] levels = mipmapBuffer ?? GC.AllocateUninitializedArray<byte>(length);
        Pixels.CopyTo(levels, 0);
        Premultiply(levels.AsSpan(0, Pixels.Length));
        FillMipmaps(levels);
        preparedMipmaps = (levels, count);
    }

    byte[] PremultipliedPixels(bool inPlace = false)
    {
        var result = inPlace || IsDataTexture ? Pixels : (byte[])Pixels.Clone();
        Premultiply(result);
        return result;
    }

    void Premultiply(Span<byte> colours)
    {
        for (int i = 3; !IsDataTexture && i < colours.Length; i += 4)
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

    /// <summary>Fills the buffer with the smaller copies. Each is half as wide and high as the one before it.</summary>
    void FillMipmaps(byte[] all)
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
