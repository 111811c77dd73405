using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Foundation;

/// <summary>
/// The pictures of the teams: crests, flags, kits and faces. Definitions refer to them by key. None is stored:
/// <see cref="Paint"/> paints each when it is needed, in the size that the interface shows.
/// </summary>
public static class Pictures
{
    public static readonly string[] KeyPrefixes =
    [
        "Crests/",
        "Flags/",
        "Discs/",
        "Kits/",
        "Skins/",
        "Shop/",
        "Levels/",
        "Rewards/",
        "Divisions/",
    ];

    const string IconPrefix = "Icons/";

    static readonly Lazy<PicturePainter> painter = new(() => new(Path.Combine(Device.ContentFolder, "pictures")));

    /// <summary>Largest size in pixels of a painted texture. Tests lower it, since they show no textures.</summary>
    public static int MaxTextureSize { get; set; } = int.MaxValue;

    internal static PicturePainter Painter => painter.Value;

    static Lazy<Texture> stadium = new(ReadStadium);

    /// <summary>Picture of a full stadium in the evening, for the title screen.</summary>
    public static Texture Stadium => stadium.Value;

    public static void ReleaseStadium()
    {
        if (stadium.IsValueCreated)
        {
            stadium.Value.Dispose();
            stadium = new(ReadStadium);
        }
    }

    static Texture ReadStadium() =>
        Texture.Load(Path.Combine(Device.ContentFolder, "pictures", "stadium.jpg")).PrepareUpload();

    /// <summary>
    /// Paints the picture with this key. Size is its height in pixels. Only rectangular flags are wider than high.
    /// </summary>
    public static Bitmap Paint(string reference, int size)
    {
        var canvas = Painter.Paint(reference, size);
        return Bitmap.FromStraightAlpha(canvas.Width, canvas.Height, canvas.Pixels);
    }

    /// <summary>Returns the hair and facial features that belong to the texture of a skin.</summary>
    public static Skin GetSkin(string skin) => Painter.GetSkin(skin);

    internal static void RegisterSources()
    {
        Assets.AddPreparation(SpriteCache.ReadIcons);
        Assets.AddPreparation(static () => Photographs.Get(Photographs.Grass).Wait());
        SpriteCache.RegisterPainter(
            IconPrefix,
            (name, size) =>
                new VectorPicture(
                    File.ReadAllText(Path.Combine(Device.ContentFolder, "icons", name[IconPrefix.Length..] + ".svg"))
                ).Render(size)
        );
        foreach (string family in KeyPrefixes)
        {
            AssetSource<Texture>.Register(family, CreateTexture);
            SpriteCache.RegisterPainter(family, Paint);
        }
    }

    static Texture CreateTexture(string reference)
    {
        int kitSize = GraphicsQuality.Current.IsRich ? 1024 : 512;
        int goodsSize = GraphicsQuality.Current.IsRich ? 512 : 320;
        int size =
            reference.StartsWith("Kits/", StringComparison.Ordinal) ? kitSize
            : reference.StartsWith("Skins/", StringComparison.Ordinal) ? kitSize / 2
            : reference.StartsWith("Shop/", StringComparison.Ordinal) ? goodsSize
            : 256;
        var canvas = Painter.Paint(reference, Math.Min(size, MaxTextureSize));
        return new Texture(canvas.Width, canvas.Height, canvas.Pixels)
        {
            Name = reference,
            HasMipmaps = true,
            DropsPixels = true,
        }.PrepareUpload();
    }
}
