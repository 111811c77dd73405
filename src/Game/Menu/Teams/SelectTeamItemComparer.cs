namespace Strikora.Menu;

/// <summary>Orders teams by their names, as the player's language sorts them.</summary>
public sealed class SelectTeamItemComparer : IComparer<TeamDefinition>
{
    public static IEnumerable<TeamDefinition> GetSortedTeams(TeamType type, TeamTypeFlag group) =>
        Database.Teams.GetTeamsByType(type, group).Order(new SelectTeamItemComparer());

    public int Compare(TeamDefinition? x, TeamDefinition? y) => StringComparer.CurrentCulture.Compare(x?.Name, y?.Name);
}
