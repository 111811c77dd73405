using Engine.Drawing;

namespace Strikora.Match;

/// <summary>An advertising board whose texture holds several banners, one above the other.</summary>
public sealed class BannerScript : Component
{
    /// <summary>Name of the shader value that holds the scale and the offset of the texture, each with x and y.</summary>
    const string TextureScaleAndOffset = "_MainTex_ST";

    public int numberOfBanners = 2;
    public float basePos = .5f;
    Material? material;

    protected override void OnStart()
    {
        material = Get<MeshRenderer>()?.Material;
        material?.SetVector(TextureScaleAndOffset, new Vector4(1, 1, 0, basePos));
    }

    public void Show()
    {
        if (Enabled)
        {
            return;
        }
        Enabled = true;
        material?.SetVector(TextureScaleAndOffset, new Vector4(0, 1f / numberOfBanners, 0, basePos));
    }

    public void Hide()
    {
        if (!Enabled)
        {
            return;
        }
        material?.SetVector(TextureScaleAndOffset, new Vector4(1, 1, 0, 0));
        Enabled = false;
    }
}
