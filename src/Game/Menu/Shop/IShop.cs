namespace Strikora.Menu;

/// <summary>A screen that sells items: it charges the coins and gives the player the item.</summary>
public interface IShop : IDestroyable
{
    /// <summary>
    /// Buys an item. With <paramref name="checkOnly"/> it only asks the player to confirm the purchase.
    /// </summary>
    void BuyCosmeticProduct(IShopItem product, CosmeticDefinition def, bool checkOnly);
}
