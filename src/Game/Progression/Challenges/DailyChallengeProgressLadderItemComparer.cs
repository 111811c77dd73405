namespace Strikora.Progression;

/// <summary>Most points first; level on points, the player is above the computer's. Empty places come last.</summary>
public sealed class DailyChallengeProgressLadderItemComparer : IComparer<DailyChallengeProgressLadderItem?>
{
    public int Compare(DailyChallengeProgressLadderItem? x, DailyChallengeProgressLadderItem? y)
    {
        if (x == null || y == null)
        {
            return (x == null ? 1 : 0) - (y == null ? 1 : 0);
        }
        int order = (y.Points, y.IsPc).CompareTo((x.Points, x.IsPc));
        return order != 0 || x.IsPc ? order : Alphabet.Order.Compare(x.PlayerName, y.PlayerName);
    }
}
