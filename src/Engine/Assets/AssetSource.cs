namespace Engine;

/// <summary>The providers of one asset type, chosen by the prefix of a key, such as "Kits/".</summary>
public static class AssetSource<T>
    where T : class
{
    static readonly Dictionary<string, Func<string, T>> all = [];

    /// <summary>It is called on a background thread, and fails for keys that lead nowhere.</summary>
    public static void Provide(string family, Func<string, T> make) => all[family] = make;

    internal static Func<string, T>? Find(string key) => all.GetValueOrDefault(key[..(key.IndexOf('/') + 1)]);
}
