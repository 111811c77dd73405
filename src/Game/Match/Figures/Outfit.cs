using Engine.Drawing;

namespace Strikora.Match;

/// <summary>What a footballer wears and looks like. Painting it takes a moment: do it in the background.</summary>
public sealed record Outfit(Texture? Kit, Texture? Skin, string Hair, Texture Print) : IDisposable
{
    const int PrintSize = 256;

    public static Outfit Paint(string kit, string skin, int number, string name = "")
    {
        var print = Foundation.Painting.ShirtPrint.Paint(
            name,
            number.ToString(CultureInfo.InvariantCulture),
            PrintSize
        );
        string hair = Pictures.HairStyle(skin);
        foreach (bool far in (bool[])[false, true])
        {
            FootballerModel.Body(hair, isKeeper: false, captain: false, far);
        }
        return new(
            Assets.Get<Texture>(kit),
            Assets.Get<Texture>(skin),
            hair,
            new Texture(PrintSize, PrintSize, print.Pixels) { Mipmaps = true, DropsPixels = true }.GetReady()
        );
    }

    public void Dispose()
    {
        Kit?.Dispose();
        Skin?.Dispose();
        Print.Dispose();
    }
}
