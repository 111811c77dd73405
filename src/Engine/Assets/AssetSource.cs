namespace Engine;

/// <summary>The functions that load assets of one type, chosen by the prefix of a key, such as "Kits/".</summary>
public static class AssetSource<T>
    where T : class
{
    static readonly Dictionary<string, Func<string, T>> all = [];

    /// <summary>
    /// Registers the function that loads all keys with a prefix. It is called on a background thread, and throws for
    /// unknown keys.
    /// </summary>
    public static void Register(string prefix, Func<string, T> load) => all[prefix] = load;

    internal static Func<string, T>? FindLoader(string key) => all.GetValueOrDefault(key[..(key.IndexOf('/') + 1)]);
}
