namespace Strikora.Minigames;

/// <summary>A trail of coins that leads through fixed positions in random order.</summary>
public sealed class ObstacleCoins2 : CoinTrail
{
    public required Transform[] positions;

    protected override Transform[] CreateTrail() => [.. positions.OrderBy(_ => GameRandom.Value)];
}
