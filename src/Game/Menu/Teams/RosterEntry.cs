namespace Strikora.Menu;

/// <summary>A footballer's entry in a roster, with the changes made in the team editor.</summary>
public sealed record RosterEntry(int Number, string Name, bool IsCaptain)
{
    public const int TeamSize = 11;

    public static IEnumerable<RosterEntry> OfTeam(int teamId)
    {
        int captain = Database.Players.GetTeamCaptainId(teamId);
        foreach (var player in Database.Players.GetPlayersByTeamId(teamId, false).Take(TeamSize))
        {
            var (number, first, last) = TeamCustomizationProgress.GetNumberAndNames(player);
            string surname = last == "" ? "Surname" : last;
            yield return new(number, first == "" ? surname : $"{first[0]}. {surname}", player.PlayerId == captain);
        }
    }
}
