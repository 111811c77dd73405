namespace Strikora.Progression;

/// <summary>Who wears what, so that nobody takes one team for the other.</summary>
static class KitChoice
{
    /// <summary>From here on two kits can't be confused, however small the figures are.</summary>
    const float ClearDifference = 45;

    /// <summary>A team's kit. One of the shop that doesn't exist gives way to the home kit.</summary>
    public static TeamJersey Of(TeamDefinition team, KitType type, int shopKitId) =>
        type switch
        {
            KitType.Alternative when Database.Shop.GetKitById(shopKitId)?.Kit is { } bought => bought,
            KitType.Away => team.AwayJersey,
            _ => team.HomeJersey,
        };

    public static bool IsClear(TeamJersey worn, TeamJersey other) => worn.DifferenceFrom(other) >= ClearDifference;

    /// <summary>What the opponents of a team wear: away kits as a rule, else whichever stands out more.</summary>
    public static KitType Against(TeamJersey worn, TeamDefinition opponent) =>
        IsClear(worn, opponent.AwayJersey)
        || worn.DifferenceFrom(opponent.AwayJersey) >= worn.DifferenceFrom(opponent.HomeJersey)
            ? KitType.Away
            : KitType.Home;
}
