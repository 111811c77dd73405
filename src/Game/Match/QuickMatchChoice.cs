namespace Strikora.Match;

/// <summary>
/// The quick match as the player has set it. It waits for him while the same screen shows the matches of other modes,
/// and while he plays them.
/// </summary>
public sealed record QuickMatchChoice
{
    public TeamType Teams { get; init; } = TeamType.Club;
    public ChosenTeam Home { get; init; } = new(17, KitType.Home);
    public ChosenTeam Away { get; init; } = new(65, KitType.Away);
    public MatchSettings Settings { get; init; } = new();
}

/// <param name="KitId">The shop's number of the kit; 0 for the team's own.</param>
public sealed record ChosenTeam(int TeamId, KitType Kit, int KitId = 0);
