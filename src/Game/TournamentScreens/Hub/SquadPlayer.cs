using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.TournamentScreens;

/// <summary>
/// A footballer in the team hub, with the name from the team editor and the statistics of the competition.
/// </summary>
public sealed record SquadPlayer(int Number, string FirstName, string LastName, PlayerRole Role, PlayerStats Stats)
{
    const string EmptySurname = "Surname";

    public required Colour ShirtColour { get; init; }
    public required Sprite? Flag { get; init; }

    public string Surname => LastName == "" ? EmptySurname : LastName.ToUpperInvariant();
    public int Points => Stats.Goals + Stats.Assists;

    /// <summary>The players of a team in the order of the formation, starting with the goalkeeper.</summary>
    public static IEnumerable<SquadPlayer> OfTeam(TeamDefinition team, FormationSO formation, TeamStats? stats)
    {
        foreach (var (player, position) in Database.Players.GetPlayersByTeamId(team.ID, false).Zip(formation.Positions))
        {
            var (number, first, last) = TeamCustomizationProgress.GetNumberAndNames(player);
            bool isKeeper = position.Role.Position == PlayerRolePosition.Goalkeeper;
            yield return new(
                number,
                first,
                last,
                position.Role,
                stats?.GetStatsForPlayer(player.PlayerId) ?? new(player.PlayerId)
            )
            {
                ShirtColour = isKeeper ? Colours.QuickMatch : team.FlagColor.WithAlpha(1),
                Flag = player.Nationality > 0 ? new($"Discs/{player.Nationality}") : null,
            };
        }
    }
}
