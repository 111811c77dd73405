namespace Strikora.Menu;

/// <summary>An item on the shop's shelf.</summary>
public interface IShopRow : IMortal
{
    int Price { get; }
}
