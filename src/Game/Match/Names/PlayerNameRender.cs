using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>Prints names and numbers on shirts.</summary>
public sealed class PlayerNameRender : Component
{
    const int Size = 256;

    /// <summary>The shirt's material. Each player gets a copy of it.</summary>
    public Material mat = FootballerRenderer.CreateShirtMaterial();

    readonly Texture?[] targets = new Texture?[2];

    /// <summary>Makes one player's shirt material. The caller disposes of its texture.</summary>
    public Material GetMaterial(bool home, string name, int number, Colour textColor, out Texture rt)
    {
        int size = Math.Min(Size, Pictures.MaxTextureSize);
        rt = new Texture(size, size) { HasMipmaps = true, DropsPixels = true };
        SetTargetTexture(rt, home);
        UpdatePlayerName(name, number.ToString(CultureInfo.InvariantCulture), home);
        var shirt = mat.Copy();
        shirt.SetTexture("_Detail", rt);
        shirt.SetColour("_TextColor", textColor);
        return shirt;
    }

    /// <summary>Sets the texture on which the names of the home or away team are printed.</summary>
    public void SetTargetTexture(Texture rt, bool home) => targets[home ? 0 : 1] = rt;

    public void UpdatePlayerName(string pName, string pNumber, bool home)
    {
        if (targets[home ? 0 : 1] is not { } target)
        {
            return;
        }
        ShirtPrint.Paint(pName, pNumber, target.Width).Pixels.CopyTo(target.Pixels, 0);
        target.MarkChanged();
    }
}
