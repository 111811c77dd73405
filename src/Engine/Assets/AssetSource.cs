namespace Engine;

/// <summary>Who makes the assets of one type, by the first part of their keys: "Kits/" and so on.</summary>
public static class AssetSource<T>
    where T : class
{
    static readonly Dictionary<string, Func<string, T>> all = [];

    /// <summary>It is called on a background thread, and fails for keys that lead nowhere.</summary>
    public static void Provide(string family, Func<string, T> make) => all[family] = make;

    internal static Func<string, T>? Find(string key) => all.GetValueOrDefault(key[..(key.IndexOf('/') + 1)]);
}
