using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Painting;

namespace Strikora.Foundation;

/// <summary>
/// The pictures of the teams: crests, flags, kits and faces. None is stored: each is painted when it is needed.
/// Definitions refer to them by key. The interface gets them from <see cref="Paint"/> in the size that it shows.
/// </summary>
public static class Pictures
{
    /// <summary>What the keys of pictures begin with.</summary>
    public static readonly string[] Families =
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

    /// <summary>What the keys of the interface's icons begin with.</summary>
    const string Icons = "Icons/";

    static readonly Lazy<Studio> studio = new(() => new(Path.Combine(Device.ContentFolder, "pictures")));

    /// <summary>Largest size in pixels of a painted texture. Tests show no textures and lower it.</summary>
    public static int MostTextureSize { get; set; } = int.MaxValue;

    internal static Studio Studio => studio.Value;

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
        Texture.Load(Path.Combine(Device.ContentFolder, "pictures", "stadium.jpg")).GetReady();

    /// <summary>
    /// Paints the picture with this key. Size is its height in pixels. Only rectangular flags are wider than high.
    /// </summary>
    public static Bitmap Paint(string reference, int size)
    {
        var canvas = Studio.Paint(reference, size);
        return Bitmap.From(canvas.Width, canvas.Height, canvas.Pixels);
    }

    /// <summary>Returns the hair and facial features that belong to the texture of a skin.</summary>
    public static Skin Looks(string skin) => Studio.Skin(skin);

    internal static void Provide()
    {
        Assets.PreparedBy(Sprites.ReadIcons);
        Assets.PreparedBy(static () => Photographs.Get(Photographs.Grass).Wait());
        Sprites.Provide(
            Icons,
            (name, size) =>
                new VectorPicture(
                    File.ReadAllText(Path.Combine(Device.ContentFolder, "icons", name[Icons.Length..] + ".svg"))
                ).Bake(size)
        );
        foreach (string family in Families)
        {
            AssetSource<Texture>.Provide(family, Make);
            Sprites.Provide(family, Paint);
        }
    }

    static Texture Make(string reference)
    {
        int kitSize = Quality.Current.IsRich ? 1024 : 512;
        int goodsSize = Quality.Current.IsRich ? 512 : 320;
        int size =
            reference.StartsWith("Kits/", StringComparison.Ordinal) ? kitSize
            : reference.StartsWith("Skins/", StringComparison.Ordinal) ? kitSize / 2
            : reference.StartsWith("Shop/", StringComparison.Ordinal) ? goodsSize
            : 256;
        var canvas = Studio.Paint(reference, Math.Min(size, MostTextureSize));
        return new Texture(canvas.Width, canvas.Height, canvas.Pixels)
        {
            Name = reference,
            Mipmaps = true,
            DropsPixels = true,
        }.GetReady();
    }
}
