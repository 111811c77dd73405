namespace Strikora.Control;

/// <summary>
/// Counts the players of a team who have chosen the same grid cell. If there are several, the cell is reserved for the first
/// of them.
/// </summary>
struct RegionMark
{
    public AIController? FirstPlayer { get; private set; }
    public int MarkedCount { get; private set; }
    public readonly bool IsLocked => MarkedCount > 1;

    public void Mark(AIController who)
    {
        FirstPlayer ??= who;
        MarkedCount++;
    }
}
