using Engine.Drawing;

namespace Strikora.Progression;

public sealed class TeamLogo
{
    public int TeamId { get; init; }
    public AssetReference<Texture>? SmallLogo { get; init; }
}
