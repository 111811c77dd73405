namespace Strikora.Menu;

/// <summary>The screen that sells: it charges the coins and hands over the goods.</summary>
public interface IShop : IMortal
{
    /// <summary>With <paramref name="checkOnly"/> it only opens the confirmation.</summary>
    void BuyCosmeticProduct(IShopRow product, CosmeticDefinition def, bool checkOnly);
}
