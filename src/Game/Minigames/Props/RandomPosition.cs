namespace Strikora.Minigames;

/// <summary>Finds a free random position with a limited number of tries.</summary>
public static class RandomPosition
{
    const int MaxTries = 200;

    /// <summary>
    /// Returns the first random position that is far enough from all others. If there is none, returns the one with the
    /// largest distance.
    /// </summary>
    public static Vector3 FindApartFrom(Func<Vector3> createPosition, IReadOnlyList<Vector3> others, float minDistance)
    {
        Vector3 best = default;
        float mostRoom = -1;
        for (int i = 0; i < MaxTries && mostRoom < minDistance; i++)
        {
            var position = createPosition();
            float room = others.Select(other => (other - position).Flat().Length()).DefaultIfEmpty(minDistance).Min();
            if (room > mostRoom)
            {
                mostRoom = room;
                best = position;
            }
        }
        return best;
    }
}
