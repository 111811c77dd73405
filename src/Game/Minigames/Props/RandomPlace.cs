namespace Strikora.Minigames;

/// <summary>Finds a free random position with a limited number of tries.</summary>
public static class RandomPlace
{
    const int MostDraws = 200;

    /// <summary>
    /// Returns the first random position that is far enough from all others. If there is none, returns the one with the
    /// largest distance.
    /// </summary>
    public static Vector3 Apart(Func<Vector3> draw, IReadOnlyList<Vector3> others, float distance)
    {
        Vector3 best = default;
        float mostRoom = -1;
        for (int i = 0; i < MostDraws && mostRoom < distance; i++)
        {
            var place = draw();
            float room = others.Select(other => (other - place).Flat().Length()).DefaultIfEmpty(distance).Min();
            if (room > mostRoom)
            {
                mostRoom = room;
                best = place;
            }
        }
        return best;
    }
}
