using Engine.Drawing;

namespace Strikora.Foundation;

public sealed class TeamLogo
{
    public int TeamId { get; init; }
    public AssetReference<Texture>? SmallLogo { get; init; }
}
