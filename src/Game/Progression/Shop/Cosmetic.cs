namespace Strikora.Progression;

/// <summary>Something from the shop that the player owns.</summary>
[Saved]
public sealed class Cosmetic
{
    public int Id { get; set; }
    public CosmeticProductType Type { get; set; }

    public void SetCosmetic(int id, CosmeticProductType type)
    {
        Id = id;
        Type = type;
    }
}
