using System.Text.Json.Serialization;

namespace Strikora.Progression;

/// <summary>Something to buy or to win.</summary>
public sealed class CosmeticDefinition
{
    [JsonPropertyName("name")]
    public string OwnName { get; init; } = "";
    public int ID { get; init; }
    public string CosmeticName { get; init; } = "";
    public CosmeticProductType Type { get; init; }
    public string BgSprite { get; init; } = "";
    public string ShopSprite { get; init; } = "";
    public int Price { get; init; }

    /// <summary>The energy in a pack.</summary>
    public int Amount { get; init; }
    public bool IsNew { get; init; }
    public TeamJersey? Kit { get; init; }

    [JsonIgnore]
    public string Name => CosmeticName != "" ? CosmeticName : OwnName;
}
