using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Desktop;
using Raylib_cs;

namespace Engine.Drawing;

/// <summary>The graphics driver behind the window, and what the drawing library doesn't pass on to it.</summary>
static unsafe class Driver
{
    static delegate* unmanaged<void> flush;
    static delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void> setLevel;

    /// <summary>To be called once the window is open.</summary>
    public static void Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        delegate* unmanaged[Cdecl]<byte*, nint> find = &Find;
        Rlgl.LoadExtensions(find);
        var window = Window.Size;
        Rlgl.GlInit((int)window.X, (int)window.Y);
        flush = (delegate* unmanaged<void>)Find("glFlush"u8);
        setLevel = (delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void>)Find("glTexImage2D"u8);
    }

    /// <summary>
    /// Has the driver begin on what was drawn so far. A software driver would leave all cores but this one idle until
    /// the picture is complete.
    /// </summary>
    public static void StartWork()
    {
        if (flush != null)
        {
            Rlgl.DrawRenderBatchActive();
            flush();
        }
    }

    /// <summary>
    /// Brings a picture of four bytes a pixel to the card. The driver is told first when smaller copies follow: otherwise
    /// it makes room for the picture alone, and then again for all.
    /// </summary>
    public static Texture2D LoadTexture(Image image)
    {
        // Numbers of OpenGL.
        const int FlatTexture = 0x0DE1;
        const int StoredAsRgba = 0x8058;
        const int Rgba = 0x1908;
        const int Bytes = 0x1401;

        if (setLevel == null || image.Mipmaps == 1)
        {
            return Raylib.LoadTextureFromImage(image);
        }
        var texture = Raylib.LoadTextureFromImage(image with { Width = 1, Height = 1, Mipmaps = 1 });
        texture.Width = image.Width;
        texture.Height = image.Height;
        texture.Mipmaps = image.Mipmaps;
        Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
        Rlgl.EnableTexture(texture.Id);
        byte* pixels = (byte*)image.Data;
        for (int level = 0; level < image.Mipmaps; level++)
        {
            int width = Math.Max(1, image.Width >> level);
            int height = Math.Max(1, image.Height >> level);
            setLevel(FlatTexture, level, StoredAsRgba, width, height, 0, Rgba, Bytes, pixels);
            pixels += width * height * 4;
        }
        Rlgl.DisableTexture();
        return texture;
    }

    public static void Close() => Rlgl.GlClose();

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static nint Find(byte* name) => Window.FindFunction(name);

    static nint Find(ReadOnlySpan<byte> name)
    {
        fixed (byte* text = name)
        {
            return Window.FindFunction(text);
        }
    }
}
