namespace Strikora.Control;

/// <summary>
/// Keeps the heaviest of the grid cells that it is given, best first. Among equally heavy cells, the one nearest to a
/// reference cell wins, then the one farthest in the direction of play.
/// </summary>
ref struct RegionPriorityQueue
{
    /// <summary>
    /// Number of bits for each of the two tie-breakers in a cell's sort key. The weight fills the higher bits.
    /// </summary>
    const int BitsPerTieBreaker = 16;
    const int MaxTieBreakerValue = (1 << BitsPerTieBreaker) - 1;

    readonly Span<Region> best;
    readonly Span<long> sortKeys;
    Region refRegion;
    bool prefersSmallerColumns;

    /// <param name="best">Receives the cells. Entries that stay empty hold the invalid cell.</param>
    /// <param name="keys">Scratch space of the same length.</param>
    public RegionPriorityQueue(Span<Region> best, Span<long> keys)
    {
        this.best = best;
        this.sortKeys = keys;
        best.Fill(Region.InvalidRegion);
        keys.Fill(long.MinValue);
    }

    public void SetParams(Region reference, bool isAttacking, FieldSide side)
    {
        refRegion = reference;
        prefersSmallerColumns = isAttacking == (side == FieldSide.Right);
    }

    public readonly void Enqueue(Region cell, int weight)
    {
        long key = SortKeyOf(cell, weight);
        int place = best.Length - 1;
        if (key <= sortKeys[place])
        {
            return;
        }
        for (; place > 0 && key > sortKeys[place - 1]; place--)
        {
            sortKeys[place] = sortKeys[place - 1];
            best[place] = best[place - 1];
        }
        sortKeys[place] = key;
        best[place] = cell;
    }

    readonly long SortKeyOf(Region cell, long weight)
    {
        long nearness = MaxTieBreakerValue - Regions.Manhattan(cell, refRegion);
        long advance = prefersSmallerColumns ? MaxTieBreakerValue - cell.X : cell.X;
        return (weight << 2 * BitsPerTieBreaker) | (nearness << BitsPerTieBreaker) | advance;
    }
}
