using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Progression;

/// <summary>A kit. Its picture is painted when it is first requested.</summary>
public sealed class TeamJersey
{
    bool loaded;

    public TeamJerseyType Type { get; init; }

    /// <summary>Colour of the names and numbers that are printed on the kit.</summary>
    public Colour NameColor { get; init; }

    /// <summary>Picture of the kit, if it exists already.</summary>
    public Texture? Texture { get; init; }
    public AssetReference<Texture>? RefTexture { get; init; }

    /// <summary>
    /// Returns how well two kits can be told apart from the stands: 0 for the same colours, about 100 for white and
    /// black.
    /// </summary>
    public float ColourDifferenceFrom(TeamJersey other) => Look.DifferenceFrom(other.Look);

    KitAppearance Look => RefTexture is { IsValid: true } kit ? Pictures.Painter.AppearanceOfKit(kit.Key) : default;

    /// <summary>
    /// Returns true if the picture is ready or the kit has none. Returns false while the picture is being painted. Only the
    /// caller that has started the painting gets a callback at its end.
    /// </summary>
    public bool GetOrLoadTexture(out Texture? tex, Action<AssetLoad<Texture>>? callback)
    {
        tex = Texture;
        if (tex != null || RefTexture is not { IsValid: true } reference)
        {
            return true;
        }
        if ((loaded && reference.WasRequested) || reference.Asset != null)
        {
            tex = reference.Asset;
            return true;
        }
        if (callback != null && reference.CurrentLoad != null)
        {
            return false;
        }
        var load = reference.Load();
        if (callback == null)
        {
            loaded = true;
        }
        else
        {
            load.Completed += _ =>
            {
                callback(load);
                loaded = true;
            };
        }
        return false;
    }

    public bool Unload()
    {
        loaded = false;
        if (RefTexture?.Asset == null)
        {
            return false;
        }
        RefTexture.Release();
        return true;
    }
}
