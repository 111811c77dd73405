namespace Strikora.Control;

/// <summary>The players of a team who have chosen one cell. If there are several, it is locked for the first.</summary>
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
