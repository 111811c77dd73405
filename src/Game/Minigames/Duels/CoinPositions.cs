namespace Strikora.Minigames;

/// <summary>Chooses where coins appear in the coin duel. The zone of the duel lies around the centre spot.</summary>
public static class CoinPositions
{
    const float MaxCoinOffsetFromCentre = 20;
    const float MinCoinSpacing = 10;
    const float MinDistanceForCoinBetweenPlayers = 20;

    public static bool AreClose(Vector3 one, Vector3 other) =>
        Vector3.Distance(one.Flat(), other.Flat()) < MinCoinSpacing;

    /// <summary>A random position that is far enough from all given positions.</summary>
    public static Vector3 RandomAwayFrom(IReadOnlyList<Vector3> others) =>
        RandomPosition.FindApartFrom(
            () =>
                new(
                    GameRandom.Range(-MaxCoinOffsetFromCentre, MaxCoinOffsetFromCentre),
                    0,
                    GameRandom.Range(-MaxCoinOffsetFromCentre, MaxCoinOffsetFromCentre)
                ),
            others,
            MinCoinSpacing
        );

    /// <summary>Returns a position for the only good coin. Neither player can reach it easily.</summary>
    public static Vector3 FindFairPosition(Transform player, Transform rival)
    {
        var own = player.Position.Flat();
        var other = rival.Position.Flat();
        if (Vector3.Distance(own, other) > MinDistanceForCoinBetweenPlayers)
        {
            return Vector3.Clamp((own + other) / 2, new(-MaxCoinOffsetFromCentre), new(MaxCoinOffsetFromCentre));
        }
        if (
            IntersectRays(own, -player.Forward.Flat(), other, -rival.Forward.Flat()) is { } behindBoth
            && IsFair(behindBoth)
        )
        {
            return behindBoth;
        }
        var beyondRival = 2 * other - own;
        return IsFair(beyondRival) ? beyondRival : RandomAwayFrom([own, other]);

        // Keeps the coin away from the zone's edge, so that a player who runs for it doesn't leave the zone.
        bool IsFair(Vector3 place) =>
            MathF.Max(MathF.Abs(place.X), MathF.Abs(place.Z)) <= MaxCoinOffsetFromCentre
            && Vector3.Distance(place, other) >= MinCoinSpacing;
    }

    /// <summary>The point where two rays on the ground cross; null if they don't.</summary>
    static Vector3? IntersectRays(Vector3 first, Vector3 firstDirection, Vector3 second, Vector3 secondDirection)
    {
        float cross = Vector3.Cross(firstDirection, secondDirection).Y;
        if (cross * cross <= .0001f)
        {
            return null;
        }
        float along = Vector3.Cross(second - first, secondDirection).Y / cross;
        var point = first + firstDirection * along;
        return along > 0 && Vector3.Dot(secondDirection, point - second) > 0 ? point : null;
    }
}
