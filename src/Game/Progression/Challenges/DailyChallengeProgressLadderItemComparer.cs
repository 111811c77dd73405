namespace Strikora.Progression;

/// <summary>
/// The order of the ladder: most points first. With equal points, the human player stands above computer players. Empty
/// positions come last.
/// </summary>
public sealed class DailyChallengeProgressLadderItemComparer : IComparer<DailyChallengeProgressLadderItem?>
{
    public int Compare(DailyChallengeProgressLadderItem? x, DailyChallengeProgressLadderItem? y)
    {
        if (x == null || y == null)
        {
            return (x == null ? 1 : 0) - (y == null ? 1 : 0);
        }
        int order = (y.Points, y.IsPc).CompareTo((x.Points, x.IsPc));
        return order != 0 || x.IsPc ? order : AlphabeticalOrder.Comparer.Compare(x.PlayerName, y.PlayerName);
    }
}
