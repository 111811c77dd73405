namespace Strikora.Menu;

/// <summary>A shop that opens on the shelf one asks for.</summary>
public interface IShopTabs
{
    /// <param name="inShop">It was open already.</param>
    void OpenShop(int tab, bool inShop);
}
