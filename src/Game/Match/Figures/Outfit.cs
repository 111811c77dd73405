using Engine.Drawing;
using Strikora.Foundation.Painting;

namespace Strikora.Match;

/// <summary>
/// A footballer's kit, skin, hair and shirt print. Painting them takes a moment and should happen in the background.
/// </summary>
public sealed record Outfit(Texture? Kit, Texture? SkinTexture, Skin Appearance, Texture PrintTexture) : IDisposable
{
    const int PrintTextureSize = 256;

    public static Outfit Paint(string kit, string skin, int number, string name = "")
    {
        var print = ShirtPrint.Paint(name, number.ToString(CultureInfo.InvariantCulture), PrintTextureSize);
        var looks = Pictures.GetSkin(skin);
        FootballerModel.GetCloseUpModel(looks, isKeeper: false, captain: false);
        return new(
            Assets.Get<Texture>(kit),
            Assets.Get<Texture>(skin),
            looks,
            new Texture(PrintTextureSize, PrintTextureSize, print.Pixels)
            {
                HasMipmaps = true,
                DropsPixels = true,
            }.PrepareUpload()
        );
    }

    public void Dispose()
    {
        Kit?.Dispose();
        SkinTexture?.Dispose();
        PrintTexture.Dispose();
    }
}
