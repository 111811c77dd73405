using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Drawing;

/// <summary>What the window library doesn't pass on to the graphics driver.</summary>
static unsafe class Driver
{
    static readonly delegate* unmanaged<void> flush = (delegate* unmanaged<void>)Find("glFlush");
    static readonly delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void> setLevel =
        (delegate* unmanaged<int, int, int, int, int, int, int, int, byte*, void>)Find("glTexImage2D");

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

    static nint Find(string name) =>
        OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad("libGL.so.1", out nint library)
        && NativeLibrary.TryGetExport(library, name, out nint function)
            ? function
            : 0;
}
