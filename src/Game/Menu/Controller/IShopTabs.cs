namespace Strikora.Menu;

/// <summary>A shop that can be opened on a given tab.</summary>
public interface IShopTabs
{
    /// <param name="inShop">The shop was already open.</param>
    void OpenShop(int tab, bool inShop);
}
