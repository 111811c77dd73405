namespace Strikora.Minigames;

/// <summary>Finds a free place by chance, and always comes to an end.</summary>
public static class RandomPlace
{
    const int MostDraws = 200;

    /// <summary>The first place drawn that keeps its distance from all others, or else the roomiest one drawn.</summary>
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
