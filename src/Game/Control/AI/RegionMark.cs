namespace Strikora.Control;

/// <summary>
/// Counts the players of a team who have chosen the same cell. If there are several, the cell is locked for the first
/// of them.
/// </summary>
struct RegionMark
{
    public AIController? FirstMarker { get; private set; }
    public int MarkedCount { get; private set; }
    public readonly bool IsLocked => MarkedCount > 1;

    public void Mark(AIController who)
    {
        FirstMarker ??= who;
        MarkedCount++;
    }
}
