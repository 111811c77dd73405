namespace Strikora.Minigames;

/// <summary>A segment with coins at random positions, all visible at once. The coins are the segment's good zones.</summary>
public sealed class ObstacleCoins : CoinObstacle
{
    const float CoinAreaLength = 10;
    const float CoinAreaHalfWidth = 7.5f;
    const float MinCoinSpacing = 5;

    protected override int CoinCount => GoodCheckpoints.Length;

    public override void ResetAll()
    {
        base.ResetAll();
        var taken = new List<Vector3>();
        foreach (var zone in GoodCheckpoints)
        {
            taken.Add(RandomPosition.FindApartFrom(RandomCoinPosition, taken, MinCoinSpacing));
            zone.Transform.LocalRotation = Maths.Yaw(GameRandom.Range(-180f, 180f));
            zone.Get<Coin>()?.AppearAt(Transform.ToWorld(taken[^1]));
        }
    }

    static Vector3 RandomCoinPosition() =>
        new(GameRandom.Range(-CoinAreaLength, 0), 0, GameRandom.Range(-CoinAreaHalfWidth, CoinAreaHalfWidth));
}
