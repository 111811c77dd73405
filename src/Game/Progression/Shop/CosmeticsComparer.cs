namespace Strikora.Progression;

/// <summary>The order in the shop: by kind, the cheap ones first.</summary>
public sealed class CosmeticsComparer : IComparer<CosmeticDefinition>
{
    public int Compare(CosmeticDefinition? x, CosmeticDefinition? y) =>
        x == null || y == null
            ? (x == null ? 1 : 0) - (y == null ? 1 : 0)
            : (x.Type, x.Price).CompareTo((y.Type, y.Price));
}
