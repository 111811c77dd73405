namespace Strikora.Control;

/// <summary>
/// Collects the best of the offered cells, best first: the heaviest, then the nearest to a reference cell, then the one
/// farthest in the direction of play. It uses memory that the caller provides.
/// </summary>
ref struct RegionPriorityQueue
{
    /// <summary>
    /// A sort key holds a cell's weight, nearness and advance in one number. Nearness and advance get this many bits
    /// each.
    /// </summary>
    const int KeyPartBits = 16;
    const int KeyPartMax = (1 << KeyPartBits) - 1;

    readonly Span<Region> best;
    readonly Span<long> keys;
    Region refRegion;
    bool prefersSmallerColumns;

    /// <param name="best">Receives the cells. Entries that stay empty hold the invalid cell.</param>
    /// <param name="keys">Scratch space of the same length.</param>
    public RegionPriorityQueue(Span<Region> best, Span<long> keys)
    {
        this.best = best;
        this.keys = keys;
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
        long key = KeyOf(cell, weight);
        int place = best.Length - 1;
        if (key <= keys[place])
        {
            return;
        }
        for (; place > 0 && key > keys[place - 1]; place--)
        {
            keys[place] = keys[place - 1];
            best[place] = best[place - 1];
        }
        keys[place] = key;
        best[place] = cell;
    }

    readonly long KeyOf(Region cell, long weight)
    {
        long nearness = KeyPartMax - Regions.Manhattan(cell, refRegion);
        long advance = prefersSmallerColumns ? KeyPartMax - cell.X : cell.X;
        return (weight << 2 * KeyPartBits) | (nearness << KeyPartBits) | advance;
    }
}
