using Raylib_cs;

namespace Engine.Drawing;

/// <summary>
/// A picture that cameras or drawing code paint, ready to be shown like any other: its first row is the top one.
/// </summary>
public sealed class RenderTexture(int width, int height, bool depth = true) : Texture(width, height)
{
    static readonly Stack<RenderTexture> open = new();

    RenderTexture2D target;

    /// <summary>Counts the times it was painted.</summary>
    public int Version { get; private set; }

    protected override unsafe Texture2D Upload()
    {
        target.Id = Rlgl.LoadFramebuffer();
        if (target.Id == 0) throw new InvalidOperationException("The graphics card refuses another picture to draw into.");
        Rlgl.EnableFramebuffer(target.Id);
        target.Texture = new Texture2D { Id = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1), Width = Width, Height = Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 };
        Rlgl.FramebufferAttach(target.Id, target.Texture.Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (depth)
        {
            target.Depth = new Texture2D { Id = Rlgl.LoadTextureDepth(Width, Height, true), Width = Width, Height = Height, Mipmaps = 1 };
            Rlgl.FramebufferAttach(target.Id, target.Depth.Id, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        Rlgl.DisableFramebuffer();
        Graphics.Made();
        Prepare(ref target.Texture);
        return target.Texture;
    }

    /// <summary>
    /// Everything drawn until <see cref="End"/> goes here, in pixels from the upper left. Faces are seen from their
    /// other side meanwhile, since the picture stands upside down on the card.
    /// </summary>
    public void Begin(Colour? clear = null)
    {
        _ = Handle;
        if (open.Count > 0) Raylib.EndTextureMode();
        open.Push(this);
        Open();
        if (clear is { } c) Raylib.ClearBackground(new Color(c.R, c.G, c.B, c.A));
    }

    void Open()
    {
        Raylib.BeginTextureMode(target);
        Rlgl.SetMatrixProjection(new Matrix4x4(2f / Width, 0, 0, -1, 0, 2f / Height, 0, -1, 0, 0, -1, 0, 0, 0, 0, 1));
        Rlgl.SetCullFace(0);
    }

    public void End()
    {
        if (open.Pop() != this) throw new InvalidOperationException("Pictures are finished in the opposite order to that in which they were begun.");
        Raylib.EndTextureMode();
        Rlgl.SetCullFace(1);
        Version++;
        if (Mipmaps) Raylib.GenTextureMipmaps(ref target.Texture);
        if (open.Count > 0) open.Peek().Open();
    }

    /// <summary>What it shows now, as a picture of its own. Drawing thread only.</summary>
    public unsafe Texture Copy()
    {
        var image = Raylib.LoadImageFromTexture(Handle);
        var made = new Texture(Width, Height, new Span<byte>(image.Data, Width * Height * 4).ToArray()) { Mipmaps = Mipmaps };
        Raylib.UnloadImage(image);
        return made;
    }

    protected override void Release(Texture2D old)
    {
        Rlgl.UnloadFramebuffer(target.Id);                           // takes the depth with it
        Rlgl.UnloadTexture(old.Id);
    }
}
