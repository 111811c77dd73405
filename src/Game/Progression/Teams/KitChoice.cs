namespace Strikora.Progression;

/// <summary>Chooses the kits of two teams so that nobody confuses them.</summary>
static class KitChoice
{
    /// <summary>
    /// Colour difference (0 to about 100) that two kits need so that nobody confuses them, even on small figures.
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
    /// Returns the kit that the opponent should wear. This is the away kit, unless it is too similar to the
    /// <paramref name="worn"/> kit and the home kit differs more.
    /// </summary>
    public static KitType OpponentKitType(TeamJersey worn, TeamDefinition opponent) =>
        AreDistinct(worn, opponent.AwayJersey)
        || worn.ColourDifferenceFrom(opponent.AwayJersey) >= worn.ColourDifferenceFrom(opponent.HomeJersey)
            ? KitType.Away
            : KitType.Home;
}
