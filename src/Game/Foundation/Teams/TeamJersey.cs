using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Foundation;

/// <summary>A kit: its picture is painted when somebody asks for it.</summary>
public sealed class TeamJersey
{
    bool loaded;

    public TeamJerseyType Type { get; init; }

    /// <summary>The colour of the names and numbers printed on it.</summary>
    public Colour NameColor { get; init; }

    /// <summary>Set where the picture exists already.</summary>
    public Texture? Texture { get; init; }
    public AssetReference<Texture>? RefTexture { get; init; }

    /// <summary>How well one tells the two apart from the stand: 0 for the same colours, about 100 for white and black.</summary>
    public float DifferenceFrom(TeamJersey other) => Look.DifferenceFrom(other.Look);

    KitLook Look => RefTexture is { IsValid: true } kit ? Pictures.Studio.LookOfKit(kit.Key) : default;

    /// <summary>
    /// True when the answer is final: the picture, or none. False while it is being painted: ask again without a
    /// callback once the callback has come. Only the caller that started the painting is called back; others wait for
    /// <see cref="RefTexture"/>'s operation.
    /// </summary>
    public bool GetOrLoadTexture(out Texture? tex, Action<AssetLoad<Texture>>? callback)
    {
        tex = Texture;
        if (tex != null || RefTexture is not { IsValid: true } reference)
        {
            return true;
        }
        if ((loaded && reference.WasAskedFor) || reference.Asset != null)
        {
            tex = reference.Asset;
            return true;
        }
        if (callback != null && reference.Operation != null)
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
