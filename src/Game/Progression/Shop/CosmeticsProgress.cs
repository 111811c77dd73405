using System.Diagnostics.CodeAnalysis;

namespace Strikora.Progression;

/// <summary>The kits that the player owns, oldest first.</summary>
public sealed class CosmeticsProgress
{
    static readonly CachedInstance<CosmeticsProgress> instance = new(progress => progress.LoadProgress(force: false));
    Dictionary<int, Cosmetic> cosmetics = [];
    bool loaded;

    public static CosmeticsProgress Instance => instance.Value;

    public bool LoadProgress(bool force)
    {
        if (loaded && !force)
        {
            return true;
        }
        loaded = SaveFile.Read(Core.CosmeticsProgressSaveFile, out Dictionary<int, Cosmetic>? found);
        if (loaded)
        {
            cosmetics = found!;
        }
        return loaded;
    }

    public void SaveProgress() => Core.Save(Core.CosmeticsProgressSaveFile, cosmetics);

    public int GetCount() => cosmetics.Count;

    public int GetCountByType(CosmeticProductType type) => cosmetics.Values.Count(c => c.Type == type);

    public IEnumerable<Cosmetic> GetAllCosmetics => cosmetics.Values;

    public bool GetCosmeticById(int id, [NotNullWhen(true)] out Cosmetic? item) => cosmetics.TryGetValue(id, out item);

    public bool IsPurchased(int id) => cosmetics.ContainsKey(id);

    /// <summary>Makes an item the player's own, and saves.</summary>
    public void SetCosmetic(CosmeticDefinition def)
    {
        cosmetics.TryAdd(def.ID, new() { Id = def.ID, Type = def.Type });
        SaveProgress();
    }

    public bool RemoveCosmetic(int id) => cosmetics.Remove(id);

    public void Clear() => cosmetics.Clear();
}
