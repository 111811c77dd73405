using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>What the shop sells, and which kits the player may wear.</summary>
public sealed class ShopDatabase
{
    [JsonPropertyName("cosmetics")]
    public CosmeticDefinition[] AllCosmetics { get; init; } = [];
    public CosmeticDefinition[] Energy { get; init; } = [];
    public CosmeticDefinition[] Exclusives { get; init; } = [];

    /// <summary>The kits for sale in the order of the shop. Each kit costs more than the one before.</summary>
    [JsonIgnore]
    public CosmeticDefinition[] Cosmetics => [.. AllCosmetics.Order(new CosmeticsComparer())];

    public int GetCosmeticsCountByType(CosmeticProductType type) => AllCosmetics.Count(c => c.Type == type);

    public CosmeticDefinition? GetCosmeticById(int id) => id <= 0 ? null : Array.Find(AllCosmetics, c => c.ID == id);

    public CosmeticDefinition? GetExclusiveById(int id) => id <= 0 ? null : Array.Find(Exclusives, c => c.ID == id);

    public CosmeticDefinition? GetKitById(int id) => GetCosmeticById(id) ?? GetExclusiveById(id);

    /// <summary>The kits that the player owns, oldest first.</summary>
    [JsonIgnore]
    public IEnumerable<CosmeticDefinition> GetUnlockedKits =>
        CosmeticsProgress
            .Instance.GetAllCosmetics.Select(c => GetKitById(c.Id))
            .OfType<CosmeticDefinition>()
            .Where(c => c.Type != CosmeticProductType.Energy);

    /// <summary>Returns the most expensive kit that the player doesn't own.</summary>
    public TeamJersey? GetLockedExpensiveKit() =>
        AllCosmetics
            .Where(c =>
                c is { Type: CosmeticProductType.Kit, Price: > 0, Kit.RefTexture: not null }
                && !CosmeticsProgress.Instance.IsPurchased(c.ID)
            )
            .MaxBy(c => c.Price)
            ?.Kit;

    /// <summary>
    /// Gets the kits that the player owns. If the shop has others to buy, adds one of them at the end and returns true,
    /// unless <paramref name="noShop"/> is set.
    /// </summary>
    public bool GetAllUnlockedKits(out TeamJersey?[] allKits, out int[] ids, bool noShop)
    {
        CosmeticDefinition[] owned = [.. GetUnlockedKits];
        bool offersOne =
            !noShop
            && owned.Count(c => c.Type == CosmeticProductType.Kit) < GetCosmeticsCountByType(CosmeticProductType.Kit);
        ids = [.. owned.Select(c => c.ID)];
        allKits = [.. owned.Select(c => c.Kit)];
        if (offersOne)
        {
            allKits = [.. allKits, GetLockedExpensiveKit()];
        }
        return offersOne;
    }
}
