namespace Strikora.Match;

/// <summary>Sorts recorded flights by elevation, then by power; nulls last.</summary>
public sealed class QueryDataComparer : IComparer<TrajectorySample?>
{
    public int Compare(TrajectorySample? x, TrajectorySample? y)
    {
        if (x == null)
        {
            return y == null ? 0 : 1;
        }
        if (y == null)
        {
            return -1;
        }
        int byAngle = x.AngleY.CompareTo(y.AngleY);
        return byAngle != 0 ? byAngle : x.ShotPower.CompareTo(y.ShotPower);
    }
}
