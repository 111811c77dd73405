namespace Strikora.Progression;

/// <summary>Chooses the kits of two teams so that nobody confuses them.</summary>
static class KitChoice
{
    /// <summary>
    /// Colour difference (0 to about 100) from which on two kits can't be confused, even on small figures.
    /// </summary>
    const float MinColourDifference = 45;

    /// <summary>Returns a team's kit. If a kit from the shop doesn't exist, the home kit takes its place.</summary>
    public static TeamJersey GetKit(TeamDefinition team, KitType type, int shopKitId) =>
        type switch
        {
            KitType.Alternative when Database.Shop.GetKitById(shopKitId)?.Kit is { } bought => bought,
            KitType.Away => team.AwayJersey,
            _ => team.HomeJersey,
        };

    public static bool AreDistinct(TeamJersey worn, TeamJersey other) =>
        worn.ColourDifferenceFrom(other) >= MinColourDifference;

    /// <summary>
    /// Returns the kit that an opponent should wear against a given one: the away kit, unless it is hard to tell apart
    /// and the home kit differs more.
    /// </summary>
    public static KitType OpponentKitType(TeamJersey worn, TeamDefinition opponent) =>
        AreDistinct(worn, opponent.AwayJersey)
        || worn.ColourDifferenceFrom(opponent.AwayJersey) >= worn.ColourDifferenceFrom(opponent.HomeJersey)
            ? KitType.Away
            : KitType.Home;
}
