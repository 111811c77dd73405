namespace Strikora.Menu;

/// <summary>A player as rosters list him, with the changes made in the team editor.</summary>
public sealed record RosterEntry(int Number, string Name, bool IsCaptain)
{
    public const int TeamSize = 11;

    public static IEnumerable<RosterEntry> OfTeam(int teamId)
    {
        int captain = Database.Players.GetTeamCaptainId(teamId);
        foreach (var player in (Database.Players.GetPlayersByTeamId(teamId, false)).Take(TeamSize))
        {
            var (first, last, number) = TeamCustomizationProgress.Instance.GetPlayerById(
                player.PlayerId,
                out var edited
            )
                ? (edited.FirstName, edited.LastName, edited.JerseyNumber)
                : (player.FirstName, player.LastName, player.JerseyNumber);
            string surname = last == "" ? "Surname" : last;
            yield return new(number, first == "" ? surname : $"{first[0]}. {surname}", player.PlayerId == captain);
        }
    }
}
