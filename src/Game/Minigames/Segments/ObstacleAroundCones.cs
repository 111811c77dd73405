namespace Strikora.Minigames;

/// <summary>A trail of coins that leads round cones, the same way each time.</summary>
public sealed class ObstacleAroundCones : CoinTrail
{
    public required Transform[] pattern;

    protected override Transform[] LayTrail() => pattern;
}
