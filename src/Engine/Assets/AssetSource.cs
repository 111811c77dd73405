namespace Engine;

/// <summary>Who makes the assets of one type, by the first part of their keys: "Kits/" and so on.</summary>
public static class AssetSource<T> where T : class
{
    static readonly List<(string Prefix, Func<string, bool> Has, Func<string, T> Make)> all = [];

    /// <summary>Makes them on a background thread.</summary>
    public static void Provide(string prefix, Func<string, bool> has, Func<string, T> make)
    {
        all.RemoveAll(s => s.Prefix == prefix);
        all.Add((prefix, has, make));
    }

    internal static Func<string, T>? Find(string key)
    {
        foreach (var (prefix, has, make) in all) if (key.StartsWith(prefix, StringComparison.Ordinal) && has(key)) return make;
        return null;
    }
}
