using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>An item that the player can buy or win, as the data defines it.</summary>
public sealed class CosmeticDefinition
{
    [JsonPropertyName("name")]
    public string DefaultName { get; init; } = "";
    public int ID { get; init; }
    public string CosmeticName { get; init; } = "";
    public CosmeticProductType Type { get; init; }
    public string BgSprite { get; init; } = "";
    public string ShopSprite { get; init; } = "";
    public int Price { get; init; }

    /// <summary>Energy points in an energy pack.</summary>
    public int Amount { get; init; }
    public bool IsNew { get; init; }
    public TeamJersey? Kit { get; init; }

    [JsonIgnore]
    public string Name => CosmeticName != "" ? CosmeticName : DefaultName;
}
