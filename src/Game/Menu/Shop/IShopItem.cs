namespace Strikora.Menu;

/// <summary>An item on the shop's shelf.</summary>
public interface IShopItem : IDestroyable
{
    int Price { get; }
}
