using Raylib_cs;

namespace Engine.Drawing;

/// <summary>
/// A picture: 4 bytes a pixel, row by row from the top, colours not multiplied by their opacity. It may be made on
/// any thread and without a window; it reaches the graphics card when it is first drawn, there with its colours
/// multiplied, and leaves it on Dispose.
/// </summary>
public partial class Texture : IDisposable
{
    byte[]? pixels;
    Texture2D handle;
    bool changed;

    public Texture(int width, int height, byte[]? pixels = null)
    {
        if (width <= 0 || height <= 0)
        {
            throw new ArgumentException($"A texture can't be {width} x {height} pixels.");
        }
        if (pixels != null && pixels.Length != width * height * 4)
        {
            throw new ArgumentException(
                $"{width} x {height} pixels need {width * height * 4} bytes, not {pixels.Length}."
            );
        }
        Width = width;
        Height = height;
        this.pixels = pixels;
    }

    ~Texture() => Free();

    public int Width { get; }
    public int Height { get; }
    public bool IsDisposed { get; private set; }

    /// <summary>What it was made from, where somebody wants to know.</summary>
    public string Name { get; init; } = "";

    /// <summary>Whoever writes to them calls <see cref="Changed"/> afterwards.</summary>
    public byte[] Pixels => pixels ??= new byte[Width * Height * 4];

    /// <summary>Smaller copies keep distant surfaces calm. To be set before the first drawing, as are the next ones.</summary>
    public bool Mipmaps { get; init; }

    /// <summary>Reads only the best fitting copy, at half the cost: for small things, on which no seam can show.</summary>
    public bool NearestMipmap { get; init; }
    public bool Repeats { get; init; }

    /// <summary>Stays sharp where one looks along the surface.</summary>
    public bool Slanting { get; init; }
    public bool Smooth { get; init; } = true;

    /// <summary>Four unrelated numbers a pixel, to be left as they are.</summary>
    public bool IsData { get; init; }

    /// <summary>The pixels are let go once the card has them or can have them: for pictures that nobody reads again.</summary>
    public bool DropsPixels { get; init; }

    public static readonly Texture White = new(1, 1, [255, 255, 255, 255]);

    /// <summary>Reads a PNG or JPEG file, to be shown.</summary>
    /// <param name="scale">Below 1 it is reduced.</param>
    /// <param name="mipmaps">It is also shown much smaller than it is.</param>
    public static unsafe Texture Load(string file, float scale = 1, bool mipmaps = false)
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning); // where no window has done it
        var image = Raylib.LoadImageFromMemory(Path.GetExtension(file), File.ReadAllBytes(file));
        if (image.Data == null)
        {
            throw new FileNotFoundException($"There is no picture {file}.", file);
        }
        if (scale < 1)
        {
            Raylib.ImageResize(
                ref image,
                (int)MathF.Round(image.Width * scale),
                (int)MathF.Round(image.Height * scale)
            );
        }
        var made = new Texture(image.Width, image.Height)
        {
            DropsPixels = true,
            Mipmaps = mipmaps,
            NearestMipmap = mipmaps,
        };
        int count = image.Width * image.Height;
        if (image.Format == PixelFormat.UncompressedR8G8B8)
        {
            MakeSolid(new(image.Data, count * 3), made.Pixels);
        }
        else
        {
            Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
            new Span<byte>(image.Data, count * 4).CopyTo(made.Pixels);
        }
        Raylib.UnloadImage(image);
        return made;
    }

    static void MakeSolid(ReadOnlySpan<byte> colours, Span<byte> pixels)
    {
        for (int from = 0, to = 0; from + 3 <= colours.Length; from += 3, to += 4)
        {
            pixels[to] = colours[from];
            pixels[to + 1] = colours[from + 1];
            pixels[to + 2] = colours[from + 2];
            pixels[to + 3] = 255;
        }
    }

    /// <summary>Writes a PNG file.</summary>
    public unsafe void Save(string file)
    {
        int length;
        fixed (byte* data = Pixels)
        fixed (byte* type = ".png"u8)
        {
            var png = Raylib.ExportImageToMemory(
                new Image
                {
                    Data = data,
                    Width = Width,
                    Height = Height,
                    Mipmaps = 1,
                    Format = PixelFormat.UncompressedR8G8B8A8,
                },
                (sbyte*)type,
                &length
            );
            File.WriteAllBytes(file, new ReadOnlySpan<byte>(png, length));
            Raylib.MemFree(png);
        }
    }

    /// <summary>The next drawing shows the pixels as they are then.</summary>
    public void Changed() => changed = true;

    /// <summary>Drawing it waits for no upload.</summary>
    public bool IsOnCard => handle.Id != 0;

    /// <summary>The picture on the card, brought there if it isn't yet. Drawing thread only.</summary>
    public Texture2D Handle
    {
        get
        {
            ObjectDisposedException.ThrowIf(IsDisposed, this);
            if (handle.Id == 0)
            {
                handle = Upload();
            }
            else if (changed)
            {
                Refresh();
            }
            return handle;
        }
    }

    protected virtual unsafe Texture2D Upload()
    {
        Texture2D made;
        if (changed || ready.Levels == null)
        {
            GetReady();
        }
        fixed (byte* data = ready.Levels)
        {
            made = Driver.LoadTexture(
                new Image
                {
                    Data = data,
                    Width = Width,
                    Height = Height,
                    Mipmaps = ready.Count,
                    Format = PixelFormat.UncompressedR8G8B8A8,
                }
            );
        }
        Graphics.Made();
        if (changed && Mipmaps && !DropsPixels)
        {
            room = ready.Levels;
        }
        changed = false;
        ready = default;
        if (DropsPixels)
        {
            pixels = null;
        }
        Prepare(ref made);
        return made;
    }

    protected void Prepare(ref Texture2D made)
    {
        Raylib.SetTextureFilter(
            made,
            !Smooth ? TextureFilter.Point
                : made.Mipmaps > 1 && !NearestMipmap ? TextureFilter.Trilinear
                : TextureFilter.Bilinear
        );
        if (Slanting)
        {
            Raylib.SetTextureFilter(made, TextureFilter.Anisotropic4X);
        }
        Raylib.SetTextureWrap(made, Repeats ? TextureWrap.Repeat : TextureWrap.Clamp);
    }

    void Refresh()
    {
        if (pixels != null && Mipmaps)
        {
            // A new one brings its smaller copies along. The driver's own way of making them costs some a tenth of a second when first used.
            Free();
            handle = Upload();
        }
        else if (pixels != null)
        {
            Raylib.UpdateTexture(handle, Multiplied());
        }
        changed = false;
    }

    public void Dispose()
    {
        if (IsDisposed)
        {
            return;
        }
        IsDisposed = true;
        pixels = room = null;
        ready = default;
        Free();
        GC.SuppressFinalize(this);
    }

    protected void Free()
    {
        if (handle.Id == 0)
        {
            return;
        }
        var old = handle;
        handle = default;
        Graphics.Release(() => Release(old));
    }

    protected virtual void Release(Texture2D old) => Raylib.UnloadTexture(old);
}
