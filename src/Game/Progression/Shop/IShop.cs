namespace Strikora.Progression;

/// <summary>The screen that sells: it charges the coins and hands over the goods.</summary>
public interface IShop : IMortal
{
    /// <summary>With <paramref name="checkOnly"/> it only asks the player whether he means it.</summary>
    void BuyCosmeticProduct(IShopRow product, CosmeticDefinition def, bool checkOnly);
}
