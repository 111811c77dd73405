namespace Strikora.Progression;

/// <summary>The order of a league table, best first.</summary>
public sealed class SeasonProgressComparer : IComparer<SeasonProgressTeam?>
{
    public int Compare(SeasonProgressTeam? x, SeasonProgressTeam? y)
    {
        if (x == null || y == null)
        {
            return (x == null ? 1 : 0) - (y == null ? 1 : 0);
        }
        if (x.ClubId == 0 || y.ClubId == 0)
        {
            return (x.ClubId == 0 ? 1 : 0) - (y.ClubId == 0 ? 1 : 0);
        }
        int order = (y.NumPoints, y.NumMatches, y.GoalDiff, y.GoalsForward).CompareTo(
            (x.NumPoints, x.NumMatches, x.GoalDiff, x.GoalsForward)
        );
        return order != 0 || x.NumMatches > 0 ? order : AlphabeticalOrder.Comparer.Compare(Name(x), Name(y));
    }

    static string Name(SeasonProgressTeam team) => Database.Teams.GetTeamById(team.ClubId)?.Name ?? "";
}
