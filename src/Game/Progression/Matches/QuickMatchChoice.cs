namespace Strikora.Progression;

/// <summary>
/// The player's choices for a quick match. They are kept while the player looks at or plays the matches of other modes.
/// </summary>
public sealed record QuickMatchChoice
{
    public TeamType Teams { get; init; } = TeamType.Club;
    public ChosenTeam Home { get; init; } = new(17, KitType.Home);
    public ChosenTeam Away { get; init; } = new(65, KitType.Away);
    public MatchSettings Settings { get; init; } = new();
}

/// <param name="KitId">Id of a kit from the shop, or 0 for one of the team's own kits.</param>
public sealed record ChosenTeam(int TeamId, KitType Kit, int KitId = 0);
