namespace Strikora.Minigames;

/// <summary>A trail of coins that leads round cones, always along the same path.</summary>
public sealed class ObstacleAroundCones : CoinTrail
{
    public required Transform[] pattern;

    protected override Transform[] CreateTrail() => pattern;
}
